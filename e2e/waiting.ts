import type { Locator, Page } from "playwright-core";
import { expect } from "vitest";

/** Repeats what may not work at once, until something shows: a line isn't there yet, a button is still busy. */
export const repeatUntil = (shown: Locator, act: () => Promise<unknown>) =>
  expect
    .poll(
      async () => {
        if (await shown.isVisible()) return true;
        await act().catch(() => {});
        return shown.waitFor({ timeout: 1000 }).then(
          () => true,
          () => false,
        );
      },
      { timeout: 30_000 },
    )
    .toBe(true);

/** For what may also come by itself, just now: a finger would hit what takes the button's place. */
export const tapUntil = (button: Locator, shown: Locator) =>
  repeatUntil(shown, () => button.dispatchEvent("click", {}, { timeout: 1000 }));

/** Holds a request up until the journey calls what it gets. */
export const holdRequest = async (page: Page, address: string | RegExp) => {
  let letGo = () => {};
  const held = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  await page.route(address, async (route) => {
    await held;
    await route.continue();
  });
  return letGo;
};
