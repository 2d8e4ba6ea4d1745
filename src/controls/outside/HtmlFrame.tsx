import { useLayoutEffect, useRef } from "react";
import { settings } from "~/core/settings";
import styles from "./HtmlFrame.module.css";
import { siteFile, siteSheetAddress } from "./siteHtml";

type Props = {
  html: string;
  /** For pages that must run and move on by themselves, such as those of a payment service. */
  scripts?: boolean;
  /** Tells a screen reader what the frame holds. */
  title: string;
};

/** A whole document from outside, in a frame that belongs to no origin. It fills its place and scrolls in it. */
export function HtmlFrame({ html, scripts = false, title }: Props) {
  const frame = useRef<HTMLIFrameElement>(null);
  useLayoutEffect(() => {
    if (frame.current)
      frame.current.srcdoc = wholeDocument(html, scripts, getComputedStyle(frame.current).color);
  }, [html, scripts]);
  // The links' new tabs are ordinary ones.
  const rights = `allow-popups allow-popups-to-escape-sandbox ${scripts ? "allow-scripts allow-forms" : ""}`;
  const look = `${styles.frame} ${scripts ? styles.white : ""}`;
  return <iframe ref={frame} className={look} title={title} sandbox={rights} />;
}

/** The colour of the text around the frame holds until the site's stylesheet has another. */
const siteRules = (colour: string) => `
  :where(html) { color: ${colour} }
  :where(a) { color: inherit }
  table { height: auto !important; width: 99% !important }
  img { height: auto !important; width: 100% !important }
`;

const wholeDocument = (html: string, scripts: boolean, colour: string): string => {
  const page = new DOMParser().parseFromString(html, "text/html");
  const add = (name: string, attributes: Record<string, string>, text = "") => {
    const element = page.createElement(name);
    for (const [key, value] of Object.entries(attributes)) element.setAttribute(key, value);
    element.textContent = text;
    page.head.append(element);
  };
  add("meta", { name: "viewport", content: "width=device-width, initial-scale=1.0" });
  // The document's own base, if it has one, stands first and counts.
  add("base", { href: settings.configUrl });
  // A page that runs comes from elsewhere and has a look of its own.
  const sheet = scripts ? undefined : siteSheetAddress();
  if (sheet) add("link", { rel: "stylesheet", href: sheet });
  if (!scripts) add("style", {}, siteRules(colour));
  for (const link of page.querySelectorAll("a[href]:not([href^='#']), area[href]")) {
    link.setAttribute("href", siteFile(link.getAttribute("href") ?? ""));
    link.setAttribute("target", "_blank");
    link.setAttribute("rel", "noopener noreferrer");
  }
  return `<!doctype html>${page.documentElement.outerHTML}`;
};
