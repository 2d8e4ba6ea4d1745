/*
 * Renders small components with `useSending` and checks where the focus goes after the work, and
 * that a tap begun on a busy button starts nothing. Importing `tapGuard` registers its listeners
 * on `window`, which the tap test needs.
 */
import { act, fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test } from "vitest";
import "./tapGuard";
import { useSending } from "./useSending";

/**
 * Resolves the promise of the latest `work`. Each run replaces it, so comparing it shows whether
 * the work has started again.
 */
let answer = () => {};

function Page() {
  const [busy, send] = useSending();
  const work = () => new Promise<void>((resolve) => (answer = resolve));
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
const other = () => screen.getByLabelText("Other");

test.each([
  ["comes back after a tap on the busy form", () => screen.getByRole("main"), button],
  ["stays where the player has gone meanwhile", other, other],
])("the focus %s", async (_, gone, at) => {
  render(<Page />);
  // `fireEvent.click` doesn't move the focus, so it is set here for `rememberFocus` to record.
  button().focus();
  fireEvent.click(button());
  gone().focus();
  expect(document.activeElement).toBe(gone());
  await act(async () => answer());
  expect(document.activeElement).toBe(at());
});

test("a tap that began on the busy button doesn't count, though it is free when the finger is lifted", async () => {
  render(<Page />);
  fireEvent.click(button());
  const first = answer;
  // The button is still disabled here, which `tapGuard` notes until the next `pointerdown`.
  fireEvent.pointerDown(button());
  await act(async () => first());
  // Nor does the browser send the form by itself.
  expect(fireEvent.click(button(), { detail: 1 })).toBe(false);
  expect(answer).toBe(first);
});

function Messages() {
  const [left, setLeft] = useState(["First", "Second", "Third"]);
  const [busy, send] = useSending();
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

// "Second" was at index 1 of the container, where "Third" is after the deletion. The selector
// skips the `aria-hidden` button before it.
test("the focus of what was deleted goes to what follows", async () => {
  render(<Messages />);
  const second = screen.getByText("Second");
  second.focus();
  await act(async () => fireEvent.click(second));
  expect(document.activeElement).toBe(screen.getByText("Third"));
});
