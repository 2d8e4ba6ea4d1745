import { firstPageReady } from "~/core/firstPage";
import type { LazyScreen } from "./Screen";

const { connection } = navigator as { connection?: { saveData?: boolean } };

/** Time for the first page to load its images and data, in milliseconds. */
const preloadDelay = 3000;

/** Uses a timer in Safari, which has no `requestIdleCallback`. */
const whenIdle = () =>
  new Promise<void>((resolve) => {
    if ("requestIdleCallback" in window) requestIdleCallback(() => resolve());
    else setTimeout(resolve, 200);
  });

/** Loads the code of frequently used screens while the browser is idle, unless the player has enabled data saving. */
export const preloadWhenIdle = async (...screens: LazyScreen[]) => {
  if (connection?.saveData) return;
  await firstPageReady;
  await new Promise((resolve) => setTimeout(resolve, preloadDelay));
  for (const screen of screens) {
    await whenIdle();
    // Loads one screen at a time. Errors are ignored, because the screen is loaded again when it opens.
    await screen.load().catch(screen.reset);
  }
};
