/*
 * Checks that the pad shows the digits while a PIN is being chosen, but one dot per digit when an
 * existing PIN is entered.
 */
import { fireEvent, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { show } from "~/testing/show";
import { PinPad } from "./PinPad";

test.each([
  ["setup-pin", "246"],
  ["validate-pin", "●●●"],
] as const)('in the mode "%s", the typed digits "246" are shown as "%s"', (mode, seen) => {
  show(<PinPad mode={mode} busy={false} onSubmit={() => {}} />);
  for (const digit of "246") fireEvent.click(screen.getByRole("button", { name: digit }));
  expect(screen.getByRole("status").textContent).toBe(seen);
});
