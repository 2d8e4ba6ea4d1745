import { type ComponentProps, useMemo } from "react";
import { clientPage } from "~/core/clientPage";
import { isBackOfficeUrl } from "~/core/siteState";
import { isAndroidApp } from "~/platform/device";
import { copyWithTextarea } from "~/platform/links";
import { isWebUrl, resolveUrlIn } from "./findRedirect";
import styles from "./HtmlFrame.module.css";
import { isEmptyLink } from "./linkTarget";
import { siteFileUrl } from "./siteHtmlUrls";

/** Shows a complete external HTML document in an iframe without an origin. It can run scripts and redirect. */
export function HtmlFrame({ html, sandbox, ...iframeProps }: ComponentProps<"iframe"> & { html: string }) {
  const content = useMemo(() => iframeSource(prepareDocument(html), sandbox), [html, sandbox]);
  return <iframe {...iframeProps} {...content} className={styles.frame} />;
}

/** Maximum length of a data URL, in characters. Chromium loads URLs of up to 2 MB. */
const maxUrlLength = 2_000_000;

/**
 * A document that redirects is loaded from a data URL. The document has no origin, as with `srcdoc`, but the next page
 * has its own origin. The next page can therefore use cookies, storage and JavaScript modules. Never use `srcdoc` with
 * `allow-same-origin`, because the document would get the client's origin.
 */
const iframeSource = (page: string, sandbox = ""): ComponentProps<"iframe"> => {
  const url = `data:text/html;charset=utf-8,${encodeURIComponent(page)}`;
  const redirects = /<(form|i?frame)\b|\blocation\b|http-equiv\W+refresh/i.test(page);
  if (!redirects || url.length > maxUrlLength) return { sandbox, srcDoc: page };
  return {
    sandbox: `${sandbox} allow-same-origin allow-storage-access-by-user-activation`,
    src: url,
  };
};

/**
 * Runs inside the document and handles "#" and "javascript:" links. Because of the document's base URL, "#" links would
 * open another page. Chromium doesn't run "javascript:" links in a document without an origin. The document's own click
 * handlers run first.
 */
const internalLinksScript = `addEventListener("click", (event) => {
  const link = event.target.closest("a, area")?.getAttribute("href")?.trim() ?? "-";
  if (event.defaultPrevented || !/^(#|javascript:|$)/i.test(link)) return;
  event.preventDefault();
  if (link.startsWith("#")) document.getElementById(link.slice(1))?.scrollIntoView();
  else (0, eval)(unescape(link.slice("javascript:".length)));
})`;

/** Runs inside the document on Android, whose web view can't open new windows. Sends external links to the client. */
const externalLinksScript = `addEventListener("click", (event) => {
  const link = event.target.closest("a[target=_blank], area[target=_blank]");
  if (!link || event.defaultPrevented) return;
  event.preventDefault();
  parent.postMessage({ link: link.href }, "*");
})`;

/**
 * Runs inside the document and replaces its clipboard, which fails in Android's web view and in pages without an
 * origin. Most pages ignore the failure and show "Copied!", so the player would pay to a previously copied account.
 */
const clipboardScript = `{
  const copy = ${copyWithTextarea};
  const writeText = async (text) => {
    if (!copy(text)) throw new Error("Not copied");
  };
  Object.defineProperty(navigator, "clipboard", { value: Object.assign(navigator.clipboard ?? {}, { writeText }) });
}`;

const prepareDocument = (html: string): string => {
  const page = new DOMParser().parseFromString(html, "text/html");
  // The server in the document's base URL. A document without a base URL was written for the site's server.
  const server = resolveUrlIn(page, "/");
  const hasExternalBase = isWebUrl(server) && !isBackOfficeUrl(server);
  const add = (name: string, attributes: Record<string, string>, text = "") => {
    const element = page.createElement(name);
    for (const [key, value] of Object.entries(attributes)) element.setAttribute(key, value);
    element.textContent = text;
    page.head.append(element);
  };
  add("meta", { name: "viewport", content: "width=device-width, initial-scale=1.0" });
  // Only a fallback, because browsers use the document's own <base>, which comes first.
  add("base", { href: siteFileUrl("/") });
  add("script", {}, internalLinksScript);
  if (isAndroidApp) add("script", {}, externalLinksScript);
  add("script", {}, clipboardScript);
  // Removes targets outside the iframe, because the iframe isn't allowed to redirect the whole window.
  for (const form of page.forms) if (/^_(top|parent)$/i.test(form.target)) form.removeAttribute("target");
  for (const link of page.querySelectorAll("a[href], area[href]")) {
    const href = link.getAttribute("href") ?? "";
    if (isEmptyLink(href)) continue;
    const url = hasExternalBase ? resolveUrlIn(page, href) : siteFileUrl(href);
    // The home page opens in the iframe itself. The client notices this and closes the iframe.
    const isHome = clientPage(url) === "Home" || url.replace(/[?#].*/, "") === siteFileUrl("/");
    link.setAttribute("href", url);
    link.setAttribute("target", isHome ? "_self" : "_blank");
    link.setAttribute("rel", "noopener noreferrer");
  }
  return `<!doctype html>${page.documentElement.outerHTML}`;
};
