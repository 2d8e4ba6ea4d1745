import { onAndroid } from "./device";

/*
 * A web view of its own above the client, for games, payments and foreign sites. It can neither stop a
 * navigation nor run a script in a page: it only tells which pages it has shown.
 */

/** A browser has no such window: there the page is shown in a frame. */
export const hasInAppWindow = onAndroid;

export type InAppWindowOptions = {
  /** Sent with the first request only. */
  headers?: Record<string, string>;
  closeText?: string;
  /** Whether it closes by itself at this page. */
  endsAt?: (address: string) => boolean;
  /** Called once, however the window was closed. */
  onClosed?: () => void;
};

let endCurrent: (() => void) | undefined;

/** An address without the places that it names behind its "?". */
const withoutPlaces = (address: string) => address.replace(/[?&][^?&=]*=(https?\b|\/|%2f).*/i, "");

/** A package that speaks over safe lines only shows no page that comes over an open one; a browser does. */
const isForbidden = (address: string) => location.protocol === "https:" && /^\s*http:/i.test(address);

/** False: it did not open, and `onClosed` is not called. */
export async function openInAppWindow(address: string, options: InAppWindowOptions = {}): Promise<boolean> {
  if (!hasInAppWindow || isForbidden(address)) return false;
  const { InAppBrowser, DefaultWebViewOptions } = await import("@capacitor/inappbrowser");
  endCurrent?.();
  let open = false;
  let shown = "";
  // Of the first page the window tells no address. What it tells next may still be that one: it is the end only if it
  // lies on another server. Each redirect is told like a page, and names in its address where the player is to return.
  const isEnd = (page: string) =>
    (shown || new URL(page).host !== new URL(address).host) &&
    [page, withoutPlaces(page)].every((told) => options.endsAt?.(told));
  // Whoever sees the client again has left the window, whether or not it tells. What it tells before this one is open,
  // or while this one hides the client, is meant for the one before: each tells twice.
  const onSeen = () => {
    if (open && !document.hidden) end();
  };
  const listeners = await Promise.all([
    InAppBrowser.addListener("browserPageNavigationCompleted", ({ url = "" }) => {
      // The web view also tells of jumps within a page, and of some pages twice.
      const [page = ""] = url.split("#");
      if (!page || page === shown) return;
      if (isEnd(url)) void close();
      shown = page;
    }),
    InAppBrowser.addListener("browserClosed", onSeen),
  ]);
  document.addEventListener("visibilitychange", onSeen);
  const stopListening = () => {
    document.removeEventListener("visibilitychange", onSeen);
    for (const listener of listeners) void listener.remove();
  };
  const end = () => {
    endCurrent = undefined;
    stopListening();
    options.onClosed?.();
  };
  try {
    await InAppBrowser.openInWebView({
      url: address,
      customHeaders: options.headers,
      options: {
        ...DefaultWebViewOptions,
        showURL: false,
        showNavigationButtons: false,
        closeButtonText: options.closeText ?? DefaultWebViewOptions.closeButtonText,
        // All web views and the native HTTP client share one cookie jar: clearing it would log the player out.
        clearCache: false,
        clearSessionCache: false,
      },
    });
  } catch {
    stopListening();
    return false;
  }
  open = true;
  endCurrent = end;
  return true;
}

async function close(): Promise<void> {
  if (!endCurrent) return;
  const { InAppBrowser } = await import("@capacitor/inappbrowser");
  // Refused: it is closed already.
  await InAppBrowser.close().catch(() => {});
  endCurrent?.();
}
