import { fireEvent, render, screen, waitFor } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { LobbyBar } from "./LobbyBar";

test("focuses the search field during the tap, which iPhones need to open the keyboard, and restores the focus later", async () => {
  render(<LobbyBar filter="all" types={[]} search="" onFilter={vi.fn()} onSearch={vi.fn()} />);
  const sign = screen.getByRole("button", { name: "Search" });
  sign.focus();
  fireEvent.click(sign);
  const field = screen.getByRole("searchbox");
  expect(document.activeElement).toBe(field);
  fireEvent.click(screen.getByRole("button", { name: "Close" }));
  await waitFor(() => expect(document.activeElement).toBe(sign));
});
