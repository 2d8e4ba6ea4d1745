import type { Fields } from "~/platform/links";

export const isAddress = (page: string) => /^\s*https?:\/\//i.test(page);

/** A picture to scan, a number or a wallet's name to pay to, or something to enter. */
const isForPlayer = ({ body }: Document) =>
  body.querySelector(
    "img, svg, canvas, iframe, a[href], select, textarea, input:not([type=hidden], [type=submit])",
  ) !== null || /\d{3}|\w{20}/.test(body.textContent);

type Place = { address: string; fields?: Fields };

const sentForm = (html: string, page: Document): Place | undefined => {
  const [form, another] = page.forms;
  const address = form?.getAttribute("action") ?? "";
  // Where a script fills in something before, it has to run.
  if (!form || another || !isAddress(address) || !/submit\(/i.test(html) || /\.val(ue)?\b/.test(html))
    return undefined;
  if (isForPlayer(page)) return undefined;
  const fields = [...new FormData(form)] as Fields;
  if (form.getAttribute("method")?.toLowerCase() === "post") return { address, fields };
  const place = new URL(address);
  place.search = String(new URLSearchParams(fields));
  return { address: place.href };
};

/** Where a document leads that is nothing but a way there: it sends a form on, or names the next address. */
export const placeBehind = (html: string): Place | undefined => {
  const page = new DOMParser().parseFromString(html, "text/html");
  for (const unseen of page.querySelectorAll("script, style, noscript")) unseen.remove();
  const next = page.querySelector("meta[http-equiv=refresh]")?.getAttribute("content") ?? "";
  const [, address] = /^\s*0\s*[;,]\s*url\s*=\s*["']?(https?:[^"']+)/i.exec(next) ?? [];
  return address ? { address } : sentForm(html, page);
};
