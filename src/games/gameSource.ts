import { findRedirect } from "~/controls/outside/findRedirect";
import type { Fields } from "~/platform/links";

/** A game starts from a URL or from an HTML document. */
export type GameSource = {
  url?: string;
  html?: string;
  /** Sent to the URL by POST. */
  fields?: Fields;
  /** Whether the URL leads to a page on the client's own server. If `undefined`, the URL's origin decides. */
  isOwn?: boolean;
};

const parseUrl = (url: string): URL | undefined => {
  try {
    const parsedUrl = new URL(url, location.href);
    // Uses the client's own protocol, because a back office behind a proxy may not know that players use HTTPS, and may
    // send "http:" URLs.
    if (parsedUrl.host === location.host) parsedUrl.protocol = location.protocol;
    return parsedUrl;
  } catch {
    return undefined;
  }
};

const isForeign = ({ protocol, origin }: URL) => /^https?:$/.test(protocol) && origin !== location.origin;

/** Returns the URL of the document's iframe, if the document shows nothing else. */
const findOnlyIframe = (html: string): { url: string } | undefined => {
  const { content } = Object.assign(document.createElement("template"), { innerHTML: html });
  for (const hidden of content.querySelectorAll("link, meta, noscript, script, style, title"))
    hidden.remove();
  const [frame, another] = [...content.querySelectorAll("*")].filter((element) => !element.firstElementChild);
  const url = frame?.matches("iframe") && frame.getAttribute("src");
  return url && !another && !content.textContent.trim() ? { url } : undefined;
};

/**
 * Returns the target of a document that only contains a redirect or an iframe, or `undefined` if the target isn't on
 * another server. Opened at its own URL, the game can use cookies and be moved to a new tab.
 */
const findRedirectSource = (html: string): GameSource | undefined => {
  const target = /<iframe\b/i.test(html) ? findOnlyIframe(html) : findRedirect(html);
  const url = target && parseUrl(target.url);
  return url && isForeign(url) ? { ...target, url: url.href } : undefined;
};

const fetchPage = (url: string, init: RequestInit) =>
  fetch(url, { cache: "no-store", signal: AbortSignal.timeout(60_000), ...init });

/**
 * Finds the URL at which a game really starts. Browsers don't report where an iframe's redirects end, so URLs on the
 * client's own server are requested first. Most of them redirect to the game provider. The remaining pages are marked
 * with `isOwn`, because they could access the client if they were shown with its origin. URLs on other servers aren't
 * requested, because they may be single-use.
 * Rejects if the first request fails or a page can't be read completely. If the second request fails, the URL counts as
 * a redirect to another server.
 */
export const resolveGameSource = async (source: GameSource): Promise<GameSource> => {
  if (source.html) return findRedirectSource(source.html) ?? source;
  const parsedUrl = parseUrl(source.url ?? "");
  if (!parsedUrl || isForeign(parsedUrl)) return source;
  const url = parsedUrl.href;
  const first = await fetchPage(url, { redirect: "manual" });
  const isRedirect = first.type === "opaqueredirect";
  // With the mode "same-origin", browsers don't follow a redirect to another server. Following it would use up a
  // single-use URL.
  const page = isRedirect ? await fetchPage(url, { mode: "same-origin" }).catch(() => undefined) : first;
  if (!page) return { url, isOwn: false };
  return findRedirectSource(await page.text()) ?? { url, isOwn: true };
};
