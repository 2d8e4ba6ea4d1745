import { backOfficeUrl } from "~/core/api/headers";
import type { Transaction } from "./transaction";

/** Returns the URL of the first link. Only http and https are allowed, because the HTML isn't trusted. */
export const findFirstLink = (html: string, base: string): string | undefined => {
  const href = new DOMParser().parseFromString(html, "text/html").querySelector("a")?.getAttribute("href");
  if (!href || !URL.canParse(href, base)) return undefined;
  const { protocol, href: url } = new URL(href, base);
  return protocol === "http:" || protocol === "https:" ? url : undefined;
};

/** Returns the URL of the page where the player still has to pay for a transaction, or `undefined` if there is none. */
export const findPaymentLink = ({ status, actions }: Transaction): string | undefined =>
  actions && (status === "1" || status === "5") ? findFirstLink(actions, backOfficeUrl("")) : undefined;
