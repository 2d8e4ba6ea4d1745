import { firstPageReady } from "~/core/firstPage";
import type { LazyScreen } from "./Screen";

const { connection } = navigator as { connection?: { saveData?: boolean } };

/** How long after the first page its own pictures and data should have come. */
const pause = 3000;

/** Safari can't tell when it is idle. */
const whenIdle = () =>
  new Promise<void>((resolve) => {
    if ("requestIdleCallback" in window) requestIdleCallback(() => resolve());
    else setTimeout(resolve, 200);
  });

/** Loads the code of what players open most while nothing else is going on. Never for those who save data. */
export const preloadWhenIdle = async (...screens: LazyScreen[]) => {
  if (connection?.saveData) return;
  await firstPageReady;
  await new Promise((resolve) => setTimeout(resolve, pause));
  for (const screen of screens) {
    await whenIdle();
    // One after the other, and whether it works doesn't matter yet.
    await screen.load().catch(screen.forget);
  }
};
