import { isAndroidApp } from "./device";

/** Says whether it did something with the key. */
type Handler = () => boolean;

const handlers: Handler[] = [];
let listening = false;

/**
 * Android's back key and the browser's back button. The handler added last is asked first; when none wants
 * the key, the client is left.
 */
export function onBackKey(handler: Handler): () => void {
  if (!listening) {
    listening = true;
    if (isAndroidApp) listenToKey();
    else listenToHistory();
  }
  handlers.push(handler);
  return () => {
    const place = handlers.lastIndexOf(handler);
    if (place >= 0) handlers.splice(place, 1);
  };
}

function answerKey(): boolean {
  return [...handlers].reverse().some((handler) => handler());
}

function listenToKey(): void {
  import("@capacitor/app")
    .then(({ App }) =>
      App.addListener("backButton", () => {
        if (!answerKey()) leaveClient();
      }),
    )
    .catch(() => {});
}

/** Closes the app; in a browser goes to the page before the client, if there is one. */
export function leaveClient(): void {
  if (isAndroidApp) void import("@capacitor/app").then(({ App }) => App.exitApp());
  else history.go(depth() - guardEntryCount - 1);
}

/*
 * A browser's button only walks through the history. So some entries lie beneath the client's own: the button lands on
 * one, the handlers are asked, and the client climbs up again. Pages and layers add no entries. There are several,
 * since a busy page hears of two quick presses only after the browser has followed both.
 */
const guardEntryCount = 3;

/** How far beneath the client's own entry we are. */
const depth = (): number => history.state?.depth ?? 0;

const returnToTopEntry = () => {
  if (depth() > 0) history.go(depth());
};

let clearing = false;

function listenToHistory(): void {
  let heardAt = 0;
  addEventListener("popstate", () => {
    const presses = depth() - heardAt;
    heardAt = depth();
    if (clearing || presses <= 0) return;
    for (let press = 0; press < presses; press++) if (!answerKey()) return leaveClient();
    returnToTopEntry();
  });
  // After leaving, the client stands on a lower entry: it climbs up when the player comes back to it, or taps it
  // because there was no page to leave it for.
  addEventListener("pageshow", returnToTopEntry);
  addEventListener("pointerdown", returnToTopEntry);

  // After a reload the entries are still there, also those of a page that was open in a frame. Only when a page is
  // reloaded while it is making them, Chromium loses them: then they are made again.
  const beneath = typeof navigation === "undefined" ? undefined : navigation.currentEntry?.index;
  if (history.state?.depth !== undefined && depth() + (beneath ?? guardEntryCount) >= guardEntryCount) {
    const clear = () => setTimeout(clearFrameHistory);
    if (document.readyState === "complete") clear();
    else addEventListener("load", clear, { once: true });
    return;
  }
  // The button passes over entries that were made without a tap, so they wait for one. The window hears a click before
  // anything on the page can stop it.
  addEventListener("click", addGuardEntries, { once: true, capture: true });
}

const addGuardEntries = () => {
  history.replaceState({ depth: guardEntryCount }, "");
  for (let floor = guardEntryCount - 1; floor >= 0; floor--) history.pushState({ depth: floor }, "");
};

/**
 * Pages opened inside a frame leave entries behind, on which the button would do nothing. To be called once
 * the frame is gone.
 */
export async function clearFrameHistory(): Promise<void> {
  if (isAndroidApp || !listening || typeof navigation === "undefined") return;
  const here = navigation.currentEntry?.index ?? 0;
  const beneath = navigation.entries()[here - 1];
  if (depth() > 0 || !beneath) return;
  clearing = true;
  try {
    await navigation.traverseTo(beneath.key).finished;
    await navigation.forward().finished;
  } catch {
    // The player was faster and went elsewhere.
  } finally {
    clearing = false;
  }
  returnToTopEntry();
}
