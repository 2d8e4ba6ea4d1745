import { onAndroid } from "./device";
import { sendRequest } from "./http";
import type { Fields } from "./links";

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
  /** Whether the window closes by itself at this page. */
  endsAt?: (address: string) => boolean;
  /**
   * Called once, however the window was closed. At its end by itself: `stood` tells for how many milliseconds the page
   * before the end was to be seen. By the player: nothing.
   */
  onClosed?: (stood?: number) => void;
};

/**
 * The window above the client takes addresses only. So the client sends a form in its place, and has the same cookies.
 * Resolves with the address where the form leads, or with the page that came at once. Empty: the company lets only
 * browsers in, or leads to an app.
 */
export async function sendForm(address: string, fields: Fields): Promise<string> {
  const { status, leadsTo, body } = await sendRequest({
    method: "POST",
    address,
    headers: { "Content-Type": "application/x-www-form-urlencoded" },
    text: new URLSearchParams(fields).toString(),
    unfollowed: true,
  });
  // These two want the form itself at the other address.
  if (leadsTo && (status === 307 || status === 308)) return sendForm(leadsTo, fields);
  if (leadsTo) return leadsTo;
  // What else is refused the company tells in its own words.
  if (leadsTo === "" || [403, 406, 429, 503].includes(status)) return "";
  // Of several bases the first one counts. The page's own may name no server.
  const [, base = ""] = /<base\b[^>]*\bhref\s*=\s*["']?([^"'\s>]*)/i.exec(body) ?? [];
  return `<base href="${new URL(base, address).href}">${body}`;
}

let endCurrent: (() => void) | undefined;

/** Leaves out what parameters name: a redirect carries the address of the exit, long before the player gets there. */
const withoutPlaces = (address: string) => address.replace(/[?&][^?&=]*=(https?\b|\/|%2f).*/i, "");

/** The app's web view runs on https and refuses pages that come over http; the device's browser shows them. */
const isForbidden = (address: string) => location.protocol === "https:" && /^\s*http:/i.test(address);

/** False: it did not open, and `onClosed` is not called. */
export async function openInAppWindow(address: string, options: InAppWindowOptions = {}): Promise<boolean> {
  if (!hasInAppWindow || isForbidden(address)) return false;
  const { InAppBrowser, DefaultWebViewOptions } = await import("@capacitor/inappbrowser");
  endCurrent?.();
  let open = false;
  let shown = "";
  let shownAt = Date.now();
  let stood: number | undefined;
  // The first page that it tells of may still be the opened one, unless it lies on another server or is a front page, or
  // the opened address is no end itself.
  const isEnd = (page: string) => {
    const { host, pathname } = new URL(page);
    const hasLeft = shown || host !== new URL(address).host || pathname === "/" || !options.endsAt?.(address);
    return hasLeft && [page, withoutPlaces(page)].every((told) => options.endsAt?.(told));
  };
  // The window is closed once the client can be seen again. Its own event may never come, or come twice: then so late
  // that it would end the next window.
  const onSeen = () => {
    if (open && !document.hidden) end();
  };
  const listeners = await Promise.all([
    InAppBrowser.addListener("browserPageNavigationCompleted", ({ url = "" }) => {
      // The web view also tells of jumps within a page, and of some pages twice.
      const [page = ""] = url.split("#");
      if (!page || page === shown) return;
      if (isEnd(url)) {
        stood = Date.now() - shownAt;
        void close();
      }
      shown = page;
      shownAt = Date.now();
    }),
    InAppBrowser.addListener("browserPageLoaded", () => {
      shownAt = Date.now();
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
    options.onClosed?.(stood);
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
  // This fails when the window is closed already.
  await InAppBrowser.close().catch(() => {});
  endCurrent?.();
}
