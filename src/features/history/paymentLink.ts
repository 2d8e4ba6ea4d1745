import { backOfficeAddress } from "~/core/api/headers";
import type { Transaction } from "./transaction";

/** Where the first link of this HTML leads. Only to a web page: it comes from outside. */
export const firstLink = (html: string, base: string): string | undefined => {
  const href = new DOMParser().parseFromString(html, "text/html").querySelector("a")?.getAttribute("href");
  if (!href || !URL.canParse(href, base)) return undefined;
  const { protocol, href: address } = new URL(href, base);
  return protocol === "http:" || protocol === "https:" ? address : undefined;
};

/** The page on which the player still has to pay for a transaction, if there is one. */
export const paymentLink = ({ status, actions }: Transaction): string | undefined =>
  actions && (status === "1" || status === "5") ? firstLink(actions, backOfficeAddress("")) : undefined;
