import { type ComponentProps, useLayoutEffect, useRef } from "react";
import { settings } from "~/core/settings";
import styles from "./HtmlFrame.module.css";
import { siteFile } from "./siteHtml";

/** A whole document from outside, in a frame that belongs to no origin: it runs and moves on by itself. */
export function HtmlFrame({ html, ...rights }: ComponentProps<"iframe"> & { html: string }) {
  const frame = useRef<HTMLIFrameElement>(null);
  useLayoutEffect(() => {
    if (frame.current) frame.current.srcdoc = wholeDocument(html);
  }, [html]);
  return <iframe {...rights} ref={frame} className={styles.frame} />;
}

const wholeDocument = (html: string): string => {
  const page = new DOMParser().parseFromString(html, "text/html");
  const add = (name: string, attributes: Record<string, string>) => {
    const element = page.createElement(name);
    for (const [key, value] of Object.entries(attributes)) element.setAttribute(key, value);
    page.head.append(element);
  };
  add("meta", { name: "viewport", content: "width=device-width, initial-scale=1.0" });
  // The document's own base, if it has one, stands first and counts.
  add("base", { href: settings.configUrl });
  for (const link of page.querySelectorAll("a[href]:not([href^='#']), area[href]")) {
    link.setAttribute("href", siteFile(link.getAttribute("href") ?? ""));
    link.setAttribute("target", "_blank");
    link.setAttribute("rel", "noopener noreferrer");
  }
  return `<!doctype html>${page.documentElement.outerHTML}`;
};
