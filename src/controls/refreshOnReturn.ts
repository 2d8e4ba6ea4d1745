import { onSessionEnd } from "~/core/session";

const refreshes = new Set<() => unknown>();

onSessionEnd(() => refreshes.clear());

document.addEventListener("visibilitychange", () => {
  if (document.visibilityState === "visible") for (const refresh of refreshes) refresh();
});

/**
 * For what goes on in another tab, which tells nobody when it is done: `refresh` runs each time the player comes
 * back to this one, until his session ends.
 */
export const refreshOnReturn = (refresh: () => unknown): void => void refreshes.add(refresh);
