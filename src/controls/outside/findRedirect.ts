import { isBackOfficeUrl } from "~/core/siteState";
import type { Fields } from "~/platform/links";

export const isWebUrl = (page: string) => /^\s*https?:\/\//i.test(page);

/**
 * Whether a page shows something that the player needs: an image to scan, a number or wallet address to pay to, a link,
 * or a field.
 */
const hasContentForPlayer = ({ body }: Document) => {
  for (const unseen of body.querySelectorAll("script, style")) unseen.remove();
  const shown =
    "img, svg, canvas, iframe, a[href], select, textarea, input:not([type=hidden], [type=submit])";
  return body.querySelector(shown) !== null || /\d{3}|\w{20}/.test(body.textContent);
};

/** `fields` are sent by POST. */
export type Redirect = { url: string; fields?: Fields };

/** Resolves a relative URL against the document's base URL. A base without a host, such as "/", is ignored. */
export const resolveUrlIn = (page: Document, url: string) => {
  const base = page.querySelector("base")?.getAttribute("href") ?? "";
  return url && URL.canParse(url, base) ? new URL(url, base).href : url;
};

const findSubmittedForm = (html: string, page: Document): Redirect | undefined => {
  const [form, another] = page.forms;
  const url = resolveUrlIn(page, form?.getAttribute("action") ?? "");
  // An external document must not send forms to the back office, because the back office would treat them as the
  // player's requests.
  if (!form || another || !isWebUrl(url) || isBackOfficeUrl(url)) return undefined;
  // A script that changes fields has to run before the form is sent, so the document itself is shown.
  if (!/submit\(/i.test(html) || /\.val(ue)?\b/.test(html)) return undefined;
  if (hasContentForPlayer(page)) return undefined;
  const fields = [...new FormData(form)] as Fields;
  if (form.getAttribute("method")?.toLowerCase() === "post") return { url, fields };
  return { url: `${url.replace(/[?#].*/, "")}?${new URLSearchParams(fields)}` };
};

/** Matches "0; url=https://…". */
const immediateRefresh = /^\s*0\s*[;,]\s*url\s*=\s*["']?([^"']+)/i;

/** Matches a script that only contains `top.location.href = "https:\/\/…"` or a similar redirect. */
const scriptRedirect =
  /^\s*(?:\w+\.)*location(?:\.href)?\s*(?:=|\.(?:assign|replace)\()\s*["']((?!#)(?:[^"'\\]|\\\/)+)["']\s*\)?;?\s*$/;

const findRedirectUrl = (page: Document) => {
  const [script, another] = page.scripts;
  const next = page.querySelector("meta[http-equiv=refresh]")?.getAttribute("content");
  const [, target = ""] =
    immediateRefresh.exec(next ?? "") ?? scriptRedirect.exec((!another && script?.textContent) || "") ?? [];
  const url = resolveUrlIn(page, target.replaceAll("\\/", "/"));
  return isWebUrl(url) ? url : undefined;
};

/** Returns the target of a document that only redirects, by a URL or by submitting a form. */
export const findRedirect = (html: string): Redirect | undefined => {
  const page = new DOMParser().parseFromString(html, "text/html");
  for (const unseen of page.querySelectorAll("noscript")) unseen.remove();
  const url = findRedirectUrl(page);
  return url ? { url } : findSubmittedForm(html, page);
};
