/*
 * Opens and closes the lobby's search through its buttons and checks which element has the focus
 * after each step.
 */
import { fireEvent, render, screen, waitFor } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { LobbyBar } from "./LobbyBar";

test("lobby search: focuses the field during the tap, as iPhones require for the keyboard; Close returns the focus", async () => {
  render(<LobbyBar filter="all" types={[]} search="" onFilter={vi.fn()} onSearch={vi.fn()} />);
  const searchButton = screen.getByRole("button", { name: "Search" });
  searchButton.focus();
  fireEvent.click(searchButton);
  const field = screen.getByRole("searchbox");
  // Checked without waiting, so a field that gets the focus in a later task fails the test.
  expect(document.activeElement).toBe(field);
  fireEvent.click(screen.getByRole("button", { name: "Close" }));
  await waitFor(() => expect(document.activeElement).toBe(searchButton));
});
