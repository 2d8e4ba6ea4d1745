import { type ComponentProps, useMemo } from "react";
import { clientPage } from "~/core/clientPage";
import { isBackOfficeUrl } from "~/core/siteState";
import { isAndroidApp } from "~/platform/device";
import { copyByField } from "~/platform/links";
import { isAddress, resolveUrlIn } from "./findRedirect";
import styles from "./HtmlFrame.module.css";
import { leadsNowhere } from "./linkTarget";
import { siteFile } from "./siteHtml";

/** A whole document from outside, in a frame that belongs to no origin: it runs and moves on by itself. */
export function HtmlFrame({ html, sandbox, ...rights }: ComponentProps<"iframe"> & { html: string }) {
  const content = useMemo(() => contentOf(wholeDocument(html), sandbox), [html, sandbox]);
  return <iframe {...rights} {...content} className={styles.frame} />;
}

/** Chromium shows no address that is longer than this. */
const longest = 2_000_000;

/**
 * A document that leads on to another page is given as an address. It has no origin there either, but the page after it
 * gets its own, and with it cookies, storage and modules. Never "srcdoc" with "allow-same-origin": that is the client's
 * origin.
 */
const contentOf = (page: string, sandbox = ""): ComponentProps<"iframe"> => {
  const address = `data:text/html;charset=utf-8,${encodeURIComponent(page)}`;
  const leadsOn = /<(form|i?frame)\b|\blocation\b|http-equiv\W+refresh/i.test(page);
  if (!leadsOn || address.length > longest) return { sandbox, srcDoc: page };
  return {
    sandbox: `${sandbox} allow-same-origin allow-storage-access-by-user-activation`,
    src: address,
  };
};

/**
 * Runs within the document: its base would lead "#" elsewhere, and without an origin Chromium runs no script of a link.
 * The page's own handlers come first.
 */
const stayWithin = `addEventListener("click", (event) => {
  const link = event.target.closest("a, area")?.getAttribute("href")?.trim() ?? "-";
  if (event.defaultPrevented || !/^(#|javascript:|$)/i.test(link)) return;
  event.preventDefault();
  if (link.startsWith("#")) document.getElementById(link.slice(1))?.scrollIntoView();
  else (0, eval)(unescape(link.slice("javascript:".length)));
})`;

/** Runs there on Android, whose web view has one window only: links that lead out ask the client. */
const leadOut = `addEventListener("click", (event) => {
  const link = event.target.closest("a[target=_blank], area[target=_blank]");
  if (!link || event.defaultPrevented) return;
  event.preventDefault();
  parent.postMessage({ link: link.href }, "*");
})`;

/**
 * Runs there, too. A page without an origin has no clipboard, and Android's web view refuses it to every page. Most pages
 * don't wait for the answer: they say "Copied!", and the player pays to the account that he copied before.
 */
const copyHere = `{
  const copy = ${copyByField};
  const writeText = async (text) => {
    if (!copy(text)) throw new Error("Not copied");
  };
  Object.defineProperty(navigator, "clipboard", { value: Object.assign(navigator.clipboard ?? {}, { writeText }) });
}`;

const wholeDocument = (html: string): string => {
  const page = new DOMParser().parseFromString(html, "text/html");
  // The server that the document names for itself. Without one it was written for the site's.
  const server = resolveUrlIn(page, "/");
  const isElsewhere = isAddress(server) && !isBackOfficeUrl(server);
  const add = (name: string, attributes: Record<string, string>, text = "") => {
    const element = page.createElement(name);
    for (const [key, value] of Object.entries(attributes)) element.setAttribute(key, value);
    element.textContent = text;
    page.head.append(element);
  };
  add("meta", { name: "viewport", content: "width=device-width, initial-scale=1.0" });
  // The document's own base, if it has one, stands first and counts.
  add("base", { href: siteFile("/") });
  add("script", {}, stayWithin);
  if (isAndroidApp) add("script", {}, leadOut);
  add("script", {}, copyHere);
  // A frame can't lead the whole window elsewhere: the form would be dead.
  for (const form of page.forms) if (/^_(top|parent)$/i.test(form.target)) form.removeAttribute("target");
  for (const link of page.querySelectorAll("a[href], area[href]")) {
    const written = link.getAttribute("href") ?? "";
    if (leadsNowhere(written)) continue;
    const address = isElsewhere ? resolveUrlIn(page, written) : siteFile(written);
    // The way home closes the frame.
    const isHome = clientPage(address) === "Home" || address.replace(/[?#].*/, "") === siteFile("/");
    link.setAttribute("href", address);
    link.setAttribute("target", isHome ? "_self" : "_blank");
    link.setAttribute("rel", "noopener noreferrer");
  }
  return `<!doctype html>${page.documentElement.outerHTML}`;
};
