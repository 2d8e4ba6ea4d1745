import type { Fields } from "~/platform/links";

export const isAddress = (page: string) => /^\s*https?:\/\//i.test(page);

/** A picture to scan, a number or a wallet's name to pay to, or something to enter. */
const isForPlayer = ({ body }: Document) =>
  body.querySelector(
    "img, svg, canvas, iframe, a[href], select, textarea, input:not([type=hidden], [type=submit])",
  ) !== null || /\d{3}|\w{20}/.test(body.textContent);

type Place = { address: string; fields?: Fields };

/**
 * Where a document leads that only sends a form on. One that the player has to see is none, nor one whose script fills in
 * something before.
 */
export const formIn = (html: string): Place | undefined => {
  const page = new DOMParser().parseFromString(html, "text/html");
  const [form, another] = page.forms;
  const address = form?.getAttribute("action") ?? "";
  if (!form || another || !isAddress(address) || !/submit\(/i.test(html) || /\.val(ue)?\b/.test(html))
    return undefined;
  const fields = [...new FormData(form)] as Fields;
  for (const unseen of page.querySelectorAll("script, style, noscript")) unseen.remove();
  if (isForPlayer(page)) return undefined;
  if (form.getAttribute("method")?.toLowerCase() === "post") return { address, fields };
  const place = new URL(address);
  place.search = String(new URLSearchParams(fields));
  return { address: place.href };
};
