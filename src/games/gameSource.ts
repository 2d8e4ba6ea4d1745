import { findRedirect } from "~/controls/outside/findRedirect";
import type { Fields } from "~/platform/links";

/** What a game is played from: an address, or a page that the provider sent. */
export type GameSource = {
  address?: string;
  html?: string;
  /** Sent to the address by POST. */
  fields?: Fields;
  /** Whether the address ends at a page of the client's own server. Absent: it does if it looks so. */
  isOwn?: boolean;
};

const read = (address: string): URL | undefined => {
  try {
    const place = new URL(address, location.href);
    // Behind a proxy a back office may not know that its players use https, and write "http:".
    if (place.host === location.host) place.protocol = location.protocol;
    return place;
  } catch {
    return undefined;
  }
};

const isForeign = ({ protocol, origin }: URL) => /^https?:$/.test(protocol) && origin !== location.origin;

/** The page that a document shows in a frame, if it shows nothing else. */
const framedIn = (html: string): { address: string } | undefined => {
  const { content } = Object.assign(document.createElement("template"), { innerHTML: html });
  for (const unseen of content.querySelectorAll("link, meta, noscript, script, style, title"))
    unseen.remove();
  const [frame, another] = [...content.querySelectorAll("*")].filter((element) => !element.firstElementChild);
  const address = frame?.matches("iframe") && frame.getAttribute("src");
  return address && !another && !content.textContent.trim() ? { address } : undefined;
};

/** The game maker's address, if a document only leads on to it: there his game has cookies, and can be opened anew. */
const redirectedSource = (html: string): GameSource | undefined => {
  const place = /<iframe\b/i.test(html) ? framedIn(html) : findRedirect(html);
  const address = place && read(place.address);
  return address && isForeign(address) ? { ...place, address: address.href } : undefined;
};

const ask = (address: string, how: RequestInit) =>
  fetch(address, { cache: "no-store", signal: AbortSignal.timeout(60_000), ...how });

/**
 * Where a game really begins. Browsers don't tell where a frame ends, so an address of the client's own server is asked
 * first. Most lead on to the game's maker; a page that stays on this server gets no rights. Foreign addresses aren't
 * asked: they may be good for one look. Fails if the answer is lost.
 */
export const findSource = async (source: GameSource): Promise<GameSource> => {
  if (source.html) return redirectedSource(source.html) ?? source;
  const place = read(source.address ?? "");
  if (!place || isForeign(place)) return source;
  const address = place.href;
  const first = await ask(address, { redirect: "manual" });
  const leadsOn = first.type === "opaqueredirect";
  // In this mode a browser doesn't follow to another server: that would use up the launch.
  const page = leadsOn ? await ask(address, { mode: "same-origin" }).catch(() => undefined) : first;
  if (!page) return { address, isOwn: false };
  return redirectedSource(await page.text()) ?? { address, isOwn: true };
};
