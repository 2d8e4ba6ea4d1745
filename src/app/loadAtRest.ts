import { firstPage } from "~/core/firstPage";
import type { LazyScreen } from "./Screen";

const { connection } = navigator as { connection?: { saveData?: boolean } };

/** So long after the first page all that it needs itself has come. */
const pause = 3000;

/** Safari has no word for idle time. */
const atRest = () =>
  new Promise<void>((resolve) => {
    if ("requestIdleCallback" in window) requestIdleCallback(() => resolve());
    else setTimeout(resolve, 200);
  });

/** The code of what players open most comes while nothing else is going on: never where each byte counts. */
export const loadAtRest = async (...screens: LazyScreen[]) => {
  if (connection?.saveData) return;
  await firstPage;
  await new Promise((resolve) => setTimeout(resolve, pause));
  for (const screen of screens) {
    await atRest();
    // One after the other, and whether it works doesn't matter yet.
    await screen.load().catch(screen.forget);
  }
};
