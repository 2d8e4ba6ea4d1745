/*
 * Exercises `useSingleTask` together with the focus memory and the tap guard. A click starts a
 * promise that stays pending until the test calls `finish`, so the busy state can be examined
 * before the focus is restored.
 */
import { act, fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test } from "vitest";
import "./tapGuard";
import { useSingleTask } from "./useSingleTask";

/**
 * Replaced whenever `work` runs, so it belongs to the latest task.
 */
let finish = () => {};

function Page() {
  const [busy, send] = useSingleTask();
  const work = () => new Promise<void>((resolve) => (finish = resolve));
  return (
    <main tabIndex={-1}>
      <input aria-label="Other" />
      <form inert={busy}>
        <button type="button" disabled={busy} onClick={() => send(work)}>
          Send
        </button>
      </form>
    </main>
  );
}

const button = () => screen.getByRole("button");
const otherField = () => screen.getByLabelText("Other");

// `main` contains the button, so the focus goes back to it. The input doesn't contain it, so the
// focus stays there.
test.each([
  ["returns to the button, even after a tap on the busy form", () => screen.getByRole("main"), button],
  ["stays in a field that the player has chosen in the meantime", otherField, otherField],
])("when a request has finished, the focus %s", async (_, moveFocusTo, expected) => {
  render(<Page />);
  button().focus();
  // This click has a `detail` of 0, like one by keyboard, so `tapGuard` lets it through.
  fireEvent.click(button());
  moveFocusTo().focus();
  expect(document.activeElement).toBe(moveFocusTo());
  await act(async () => finish());
  expect(document.activeElement).toBe(expected());
});

test("ignores a tap that began on the busy button, even if the button is enabled before the finger is lifted", async () => {
  render(<Page />);
  fireEvent.click(button());
  // Kept for the comparison at the end: a second task would have assigned another function.
  const first = finish;
  fireEvent.pointerDown(button());
  await act(async () => first());
  // `false` means that the click's default action, submitting the form, was prevented.
  expect(fireEvent.click(button(), { detail: 1 })).toBe(false);
  expect(finish).toBe(first);
});

/**
 * Deleting an entry removes the focused button together with its paragraph, so the search has to
 * continue from the container.
 */
function Messages() {
  const [left, setLeft] = useState(["First", "Second", "Third"]);
  const [busy, send] = useSingleTask();
  const remove = (name: string) => setLeft(left.filter((one) => one !== name));
  return left.map((name) => (
    <p key={name}>
      <button type="button" tabIndex={-1} aria-hidden="true" />
      <button type="button" disabled={busy} onClick={() => send(async () => remove(name))}>
        {name}
      </button>
    </p>
  ));
}

test("moves the focus to the next entry after the focused one has been deleted", async () => {
  render(<Messages />);
  const second = screen.getByText("Second");
  second.focus();
  await act(async () => fireEvent.click(second));
  expect(document.activeElement).toBe(screen.getByText("Third"));
});
