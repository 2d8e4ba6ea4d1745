import type { Locator, Page } from "playwright-core";
import { expect } from "vitest";

/** Repeats an action until an element is shown, for example because a connection isn't open yet. */
export const repeatUntil = (expected: Locator, act: () => Promise<unknown>) =>
  expect
    .poll(
      async () => {
        if (await expected.isVisible()) return true;
        await act().catch(() => {});
        return expected.waitFor({ timeout: 1000 }).then(
          () => true,
          () => false,
        );
      },
      { timeout: 30_000 },
    )
    .toBe(true);

/** Clicks a button until an element is shown. Doesn't tap, because the element may already cover the button. */
export const clickUntil = (button: Locator, expected: Locator) =>
  repeatUntil(expected, () => button.dispatchEvent("click", {}, { timeout: 1000 }));

/** Delays a request until the returned function is called. */
export const holdRequest = async (page: Page, address: string | RegExp) => {
  let release = () => {};
  const held = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route(address, async (route) => {
    await held;
    await route.continue();
  });
  return release;
};
