import { isBackOfficeUrl } from "~/core/siteState";
import type { Fields } from "~/platform/links";

export const isAddress = (page: string) => /^\s*https?:\/\//i.test(page);

/** Whether a page has something for the player: a picture to scan, a number or name to pay to, or a field. */
const isForPlayer = ({ body }: Document) => {
  for (const unseen of body.querySelectorAll("script, style")) unseen.remove();
  const shown =
    "img, svg, canvas, iframe, a[href], select, textarea, input:not([type=hidden], [type=submit])";
  return body.querySelector(shown) !== null || /\d{3}|\w{20}/.test(body.textContent);
};

/** `fields` are sent there by POST. */
export type Place = { address: string; fields?: Fields };

/** An address without a server lies on that of the document, if it names one: "/" doesn't. */
export const resolveUrlIn = (page: Document, address: string) => {
  const base = page.querySelector("base")?.getAttribute("href") ?? "";
  return address && URL.canParse(address, base) ? new URL(address, base).href : address;
};

const sentForm = (html: string, page: Document): Place | undefined => {
  const [form, another] = page.forms;
  const address = resolveUrlIn(page, form?.getAttribute("action") ?? "");
  // Sent by the client, a form to the site itself would do what it says in the player's name.
  if (!form || another || !isAddress(address) || isBackOfficeUrl(address)) return undefined;
  // A script that fills something in before has to run: then the document itself is shown.
  if (!/submit\(/i.test(html) || /\.val(ue)?\b/.test(html)) return undefined;
  if (isForPlayer(page)) return undefined;
  const fields = [...new FormData(form)] as Fields;
  if (form.getAttribute("method")?.toLowerCase() === "post") return { address, fields };
  return { address: `${address.replace(/[?#].*/, "")}?${new URLSearchParams(fields)}` };
};

/** "0; url=https://…" */
const atOnce = /^\s*0\s*[;,]\s*url\s*=\s*["']?([^"']+)/i;

/** `top.location.href = "https:\/\/…"`, and nothing else. */
const byScript =
  /^\s*(?:\w+\.)*location(?:\.href)?\s*(?:=|\.(?:assign|replace)\()\s*["']((?!#)(?:[^"'\\]|\\\/)+)["']\s*\)?;?\s*$/;

const nextAddress = (page: Document) => {
  const [script, another] = page.scripts;
  const next = page.querySelector("meta[http-equiv=refresh]")?.getAttribute("content");
  const [, written = ""] =
    atOnce.exec(next ?? "") ?? byScript.exec((!another && script?.textContent) || "") ?? [];
  const address = resolveUrlIn(page, written.replaceAll("\\/", "/"));
  return isAddress(address) ? address : undefined;
};

/** Where a document leads that does nothing but lead on: it names the next address, or sends a form there. */
export const findRedirect = (html: string): Place | undefined => {
  const page = new DOMParser().parseFromString(html, "text/html");
  for (const unseen of page.querySelectorAll("noscript")) unseen.remove();
  const address = nextAddress(page);
  return address ? { address } : sentForm(html, page);
};
