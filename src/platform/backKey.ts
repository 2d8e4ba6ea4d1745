import { onAndroid } from "./device";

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
    if (onAndroid) listenToKey();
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
  if (onAndroid) void import("@capacitor/app").then(({ App }) => App.exitApp());
  else history.go(isBeneath() ? -1 : -2);
}

/*
 * A browser's button only walks through the history. So one entry lies beneath the client's own: the button
 * lands on it, the handlers are asked, and the client climbs up again. Pages and layers add no entries.
 */
const placeIs = (place: "beneath" | "client") => history.state?.place === place;
const isBeneath = () => placeIs("beneath");
const climb = () => isBeneath() && history.forward();

let clearing = false;

function listenToHistory(): void {
  // After a reload both entries are still there.
  if (!placeIs("client")) {
    history.replaceState({ place: "beneath" }, "");
    history.pushState({ place: "client" }, "");
  }
  addEventListener("popstate", () => {
    if (!isBeneath() || clearing) return;
    if (answerKey()) climb();
    else leaveClient();
  });
  // The player returns to a client that the browser has kept, or there was no page to leave it for.
  addEventListener("pageshow", climb);
  addEventListener("pointerdown", climb);
}

/**
 * Pages opened inside a frame leave entries behind, on which the button would do nothing. To be called once
 * the frame is gone.
 */
export async function clearFrameHistory(): Promise<void> {
  if (onAndroid || !listening || typeof navigation === "undefined") return;
  const here = navigation.currentEntry?.index ?? 0;
  const beneath = navigation.entries()[here - 1];
  if (!placeIs("client") || !beneath) return;
  clearing = true;
  try {
    await navigation.traverseTo(beneath.key).finished;
    await navigation.forward().finished;
  } catch {
    // The player was faster and went elsewhere.
  } finally {
    clearing = false;
  }
  climb();
}
