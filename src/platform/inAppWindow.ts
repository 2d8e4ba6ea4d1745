import { isAndroidApp } from "./device";
import type { Fields } from "./links";

/*
 * A web view of its own above the client, for games, payments and foreign sites. It can neither stop a
 * navigation nor run a script in a page: it only tells which pages it has shown.
 */

/** A browser has no such window: there the page is shown in a frame. */
export const hasInAppWindow = isAndroidApp;

export type InAppWindowOptions = {
  /** Sent to the address by POST. */
  fields?: Fields;
  /** Address of the back office: the first request names it. */
  site?: string;
  closeText?: string;
  /** Whether the window closes by itself at this page. */
  isExitPage?: (address: string) => boolean;
  /**
   * Called once, however the window was closed. At its end by itself: `stood` tells for how many milliseconds the page
   * before the end was to be seen. By the player: nothing.
   */
  onClosed?: (stood?: number) => void;
};

/**
 * The window takes addresses only. So it opens a page of the site's own, which sends the form as in any browser. No two
 * requests are the same: else a CDN that keeps all pages would show here the "404" that it got for a stranger.
 */
const formPage = (address: string, fields: Fields, site?: string) =>
  `${new URL(`/form.html?${Math.random()}`, site)}#${new URLSearchParams([["", address], ...fields])}`;

let endCurrent: (() => void) | undefined;

/** Leaves out what parameters name: a redirect carries the address of the exit, long before the player gets there. */
const stripUrlParameters = (address: string) =>
  address.replace(/[?&#][^?&#]*(https?[:%]|([=\\]|%3d|%22|%5c)(\/|%2f)).*/i, "");

/** The app's web view runs on https and refuses pages that come over http; the device's browser shows them. */
const isMixedContent = (address: string) => location.protocol === "https:" && /^\s*http:/i.test(address);

/** False: it did not open, and `onClosed` is not called. */
export async function openInAppWindow(
  address: string,
  { fields, site, ...options }: InAppWindowOptions = {},
): Promise<boolean> {
  if (!hasInAppWindow) return false;
  const url = fields ? formPage(address, fields, site) : address;
  if (isMixedContent(url)) return false;
  const { App } = await import("@capacitor/app");
  const { InAppBrowser, DefaultWebViewOptions } = await import("@capacitor/inappbrowser");
  endCurrent?.();
  let shown = "";
  let shownAt = Date.now();
  let stood: number | undefined;
  // The first page that it tells of may still be the opened one, unless it lies on another server or is a front page, or
  // the opened address is no end itself.
  const isEnd = (page: string) => {
    const { host, pathname } = new URL(page);
    const hasLeft =
      shown || host !== new URL(address).host || pathname === "/" || !options.isExitPage?.(address);
    return hasLeft && [page, stripUrlParameters(page)].every((told) => options.isExitPage?.(told));
  };
  const end = () => {
    // Android lets go of a listener a moment late.
    if (endCurrent !== end) return;
    endCurrent = undefined;
    stopListening();
    options.onClosed?.(stood);
  };
  const listeners = await Promise.all([
    InAppBrowser.addListener("browserPageNavigationCompleted", ({ url = "" }) => {
      // The web view also tells of jumps within a page, and of some pages twice.
      const [page = ""] = url.split("#");
      if (!page || page === shown) return;
      if (isEnd(url)) {
        // Only the back key leads there: see form.html.
        if (!url.endsWith("#back")) stood = Date.now() - shownAt;
        // This fails when the window is closed already.
        InAppBrowser.close().catch(() => {});
      }
      shown = page;
      shownAt = Date.now();
    }),
    InAppBrowser.addListener("browserPageLoaded", () => {
      shownAt = Date.now();
    }),
    // The client is in front again. The window's own event may never come, or so late that it would end the next one; and
    // whoever begins to swipe back sees the client, but may stay in the window.
    App.addListener("resume", end),
  ]);
  const stopListening = () => {
    for (const listener of listeners) void listener.remove();
  };
  try {
    await InAppBrowser.openInWebView({
      url,
      customHeaders: site ? { "pg-custom": site } : undefined,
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
  endCurrent = end;
  return true;
}
