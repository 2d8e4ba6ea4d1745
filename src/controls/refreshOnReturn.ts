import { onSessionEnd } from "~/core/session";

const refreshes = new Set<() => unknown>();

onSessionEnd(() => refreshes.clear());

document.addEventListener("visibilitychange", () => {
  if (document.visibilityState === "visible") for (const refresh of refreshes) refresh();
});

/**
 * Calls `refresh` each time the player returns to this tab, until their session ends. For games and payments in another
 * tab, which don't report when they are finished.
 */
export const refreshOnReturn = (refresh: () => unknown): void => void refreshes.add(refresh);
