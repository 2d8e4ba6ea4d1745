import { isAndroidApp } from "./device";
import type { Fields } from "./links";

/* The in-app browser is a separate web view in front of the client, for games, payments and external sites. The
   client can't stop a navigation or run a script there. It only gets the URLs of the pages that were shown. */

/** Without an in-app browser, the client shows games, payments and external sites in an iframe or a new tab. */
export const hasInAppBrowser = isAndroidApp;

export type InAppBrowserOptions = {
  /** Sent to the URL by POST. */
  fields?: Fields;
  /** URL of the back office, sent as a header with the first request. */
  site?: string;
  closeText?: string;
  /** Whether the in-app browser closes automatically at this page. */
  isExitPage?: (url: string) => boolean;
  /**
   * Called once when the in-app browser is closed. `lastPageDuration` is the time in milliseconds for which the page
   * before the exit page was shown. It is only set if the in-app browser has closed automatically.
   */
  onClosed?: (lastPageDuration?: number) => void;
};

/**
 * The in-app browser only accepts URLs, so it opens a page of the site that posts the form. The web server sends a 404
 * to visitors outside the app, and a CDN may have cached this response. The random query makes each URL unique, so that
 * the cached response isn't used.
 */
const formPageUrl = (url: string, fields: Fields, site?: string) =>
  `${new URL(`/form.html?${Math.random()}`, site)}#${new URLSearchParams([["", url], ...fields])}`;

let finishCurrent: (() => void) | undefined;

/**
 * Removes URLs inside parameters, because a redirect often contains the exit page's URL long before the player reaches
 * the exit page.
 */
const stripUrlParameters = (url: string) =>
  url.replace(/[?&#][^?&#]*(https?[:%]|([=\\]|%3d|%22|%5c)(\/|%2f)).*/i, "");

/** The app's web view uses HTTPS and blocks plain HTTP pages. The device's own browser can show them. */
const isMixedContent = (url: string) => location.protocol === "https:" && /^\s*http:/i.test(url);

/** Returns `false` if the in-app browser couldn't be opened. `onClosed` isn't called in that case. */
export async function openInAppBrowser(
  targetUrl: string,
  { fields, site, ...options }: InAppBrowserOptions = {},
): Promise<boolean> {
  if (!hasInAppBrowser) return false;
  const startUrl = fields ? formPageUrl(targetUrl, fields, site) : targetUrl;
  if (isMixedContent(startUrl)) return false;
  const { App } = await import("@capacitor/app");
  const { InAppBrowser, DefaultWebViewOptions } = await import("@capacitor/inappbrowser");
  finishCurrent?.();
  let lastUrl = "";
  let lastShownAt = Date.now();
  let lastPageDuration: number | undefined;
  // If the opened URL itself matches `isExitPage`, the first reported page may be that URL. So this page only counts as
  // an exit if it is on another host or is a front page.
  const isExit = (page: string) => {
    const { host, pathname } = new URL(page);
    const hasLeft =
      lastUrl || host !== new URL(targetUrl).host || pathname === "/" || !options.isExitPage?.(targetUrl);
    return hasLeft && [page, stripUrlParameters(page)].every((candidate) => options.isExitPage?.(candidate));
  };
  const finish = () => {
    // Android may call a listener shortly after it has been removed.
    if (finishCurrent !== finish) return;
    finishCurrent = undefined;
    stopListening();
    options.onClosed?.(lastPageDuration);
  };
  const listeners = await Promise.all([
    InAppBrowser.addListener("browserPageNavigationCompleted", ({ url = "" }) => {
      // The web view also reports navigation within a page, and some pages twice.
      const [page = ""] = url.split("#");
      if (!page || page === lastUrl) return;
      if (isExit(url)) {
        // "#back" means that the player has pressed the back key, see form.html. This doesn't count as closed
        // automatically.
        if (!url.endsWith("#back")) lastPageDuration = Date.now() - lastShownAt;
        // This fails if the in-app browser is already closed.
        InAppBrowser.close().catch(() => {});
      }
      lastUrl = page;
      lastShownAt = Date.now();
    }),
    InAppBrowser.addListener("browserPageLoaded", () => {
      lastShownAt = Date.now();
    }),
    // Fires when the client is in front again. The plugin's own event isn't used, because it may be missing, or arrive
    // after the next page has opened. `visibilitychange` isn't used either, because it also fires if the player starts
    // to swipe back but stays.
    App.addListener("resume", finish),
  ]);
  const stopListening = () => {
    for (const listener of listeners) void listener.remove();
  };
  try {
    await InAppBrowser.openInWebView({
      url: startUrl,
      customHeaders: site ? { "pg-custom": site } : undefined,
      options: {
        ...DefaultWebViewOptions,
        showURL: false,
        showNavigationButtons: false,
        closeButtonText: options.closeText ?? DefaultWebViewOptions.closeButtonText,
        // All web views and the native HTTP client share one cookie jar, so clearing it would log the player out.
        clearCache: false,
        clearSessionCache: false,
      },
    });
  } catch {
    stopListening();
    return false;
  }
  finishCurrent = finish;
  return true;
}
