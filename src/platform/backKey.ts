import { isAndroidApp } from "./device";

/** Returns `true` if it has handled the key. */
type Handler = () => boolean;

const handlers: Handler[] = [];
let listening = false;

/**
 * Adds a handler for Android's back key and the browser's back button, and returns a function that removes it. The last
 * added handler is called first. If no handler returns `true`, the player leaves the client.
 */
export function onBackKey(handler: Handler): () => void {
  if (!listening) {
    listening = true;
    if (isAndroidApp) listenToAndroidBackKey();
    else listenToHistory();
  }
  handlers.push(handler);
  return () => {
    const index = handlers.lastIndexOf(handler);
    if (index >= 0) handlers.splice(index, 1);
  };
}

function runHandlers(): boolean {
  return [...handlers].reverse().some((handler) => handler());
}

function listenToAndroidBackKey(): void {
  import("@capacitor/app")
    .then(({ App }) =>
      App.addListener("backButton", () => {
        if (!runHandlers()) leaveClient();
      }),
    )
    .catch(() => {});
}

/** Closes the app. In a browser, goes to the page before the client, if there is one. */
export function leaveClient(): void {
  if (isAndroidApp) void import("@capacitor/app").then(({ App }) => App.exitApp());
  else history.go(currentDepth() - guardEntryCount - 1);
}

/* A browser's back button only moves through the history. So the client adds guard entries before its own entry. The
   button leads to one of them, the handlers are called, and the client returns to its own entry. Pages and dialogs
   add no entries. Several guard entries are needed, because a busy page may get the first event only after the
   browser has processed two quick presses. */
const guardEntryCount = 3;

/** Number of entries between the current history entry and the client's own. */
const currentDepth = (): number => history.state?.depth ?? 0;

const returnToTopEntry = () => {
  if (currentDepth() > 0) history.go(currentDepth());
};

let isClearing = false;

function listenToHistory(): void {
  let previousDepth = 0;
  addEventListener("popstate", () => {
    const presses = currentDepth() - previousDepth;
    previousDepth = currentDepth();
    if (isClearing || presses <= 0) return;
    for (let press = 0; press < presses; press++) if (!runHandlers()) return leaveClient();
    returnToTopEntry();
  });
  // The history is still at a guard entry if the player has left and come back, or if there was no page to go back to.
  addEventListener("pageshow", returnToTopEntry);
  addEventListener("pointerdown", returnToTopEntry);

  // The guard entries still exist after a reload, and so do entries of a page in an iframe. Chromium may lose the guard
  // entries if the page is reloaded while they are being added. In that case, they are added again.
  const currentIndex = typeof navigation === "undefined" ? undefined : navigation.currentEntry?.index;
  if (
    history.state?.depth !== undefined &&
    currentDepth() + (currentIndex ?? guardEntryCount) >= guardEntryCount
  ) {
    const clearLater = () => setTimeout(clearFrameHistory);
    if (document.readyState === "complete") clearLater();
    else addEventListener("load", clearLater, { once: true });
    return;
  }
  // The back button skips entries that were added without a tap, so this waits for the first tap. This listener runs
  // before the listeners of elements, because an element could stop the event.
  addEventListener("click", addGuardEntries, { once: true, capture: true });
}

const addGuardEntries = () => {
  history.replaceState({ depth: guardEntryCount }, "");
  for (let entryDepth = guardEntryCount - 1; entryDepth >= 0; entryDepth--)
    history.pushState({ depth: entryDepth }, "");
};

/**
 * Removes the history entries of pages that were opened in an iframe, because the back button would only move through
 * these entries, without a visible effect. Call this after the iframe has been removed.
 */
export async function clearFrameHistory(): Promise<void> {
  if (isAndroidApp || !listening || typeof navigation === "undefined") return;
  const currentIndex = navigation.currentEntry?.index ?? 0;
  const previousEntry = navigation.entries()[currentIndex - 1];
  if (currentDepth() > 0 || !previousEntry) return;
  isClearing = true;
  try {
    await navigation.traverseTo(previousEntry.key).finished;
    await navigation.forward().finished;
  } catch {
    // The player has navigated in the meantime.
  } finally {
    isClearing = false;
  }
  returnToTopEntry();
}
