import { useEffect, useRef } from "react";
import { plainText } from "~/core/records/plainText";
import { followLink } from "./followLink";
import styles from "./HtmlContent.module.css";
import { siteFile, siteSheetAddress } from "./siteHtml";

type Props = {
  html: string;
  /** The site's own stylesheet. Its colours are made for the page, not for a panel or pop-up upon it. */
  siteStyles?: boolean;
};

/**
 * A fragment of HTML from the back office, as high as it is. It stands in a <body> of its own, so that
 * stylesheets made for whole pages fit, and neither its styles nor ours reach across.
 */
export function HtmlContent({ html, siteStyles = false }: Props) {
  const host = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const root = host.current?.shadowRoot ?? host.current?.attachShadow({ mode: "open" });
    if (!root) return;
    root.addEventListener("click", openLink);
    let current = true;
    void parse(html).then((content) => {
      if (current) root.replaceChildren(...frame(content, siteStyles ? siteSheetAddress() : undefined));
    });
    return () => {
      current = false;
    };
  }, [html, siteStyles]);
  // The outer box holds the fragment: the inner one could be moved by the fragment's own styles.
  return (
    <div className={styles.box}>
      <div ref={host} />
    </div>
  );
}

const parse = async (html: string): Promise<DocumentFragment | string> => {
  try {
    const { cleanHtml } = await import("./cleanHtml");
    return cleanHtml(html) ?? "";
  } catch {
    // What cleans it could not be loaded: the words alone are safe.
    return plainText(html);
  }
};

const ownStyles = `
  :host { display: block }
  body { margin: 0; overflow-x: auto; overflow-wrap: break-word }
  body > :first-child { margin-top: 0 }
  body > :last-child { margin-bottom: 0 }
  ol, ul { padding-inline-start: 1.5em }
  a { color: color-mix(in srgb, var(--html-view-link-colour) 40%, currentColor) }
  img, video { max-width: 100%; height: auto }
`;

/** Wide tables move by themselves, not with the words around them. */
const frameTables = (body: HTMLElement) => {
  for (const table of body.querySelectorAll("table:not(table table)")) {
    const box = document.createElement("div");
    box.style.overflowX = "auto";
    table.replaceWith(box);
    box.append(table);
  }
};

const frame = (content: DocumentFragment | string, sheet: string | undefined): Node[] => {
  const style = document.createElement("style");
  style.textContent = ownStyles;
  const body = document.createElement("body");
  body.append(content);
  frameTables(body);
  // Pictures named without a server lie on the site's, which on a phone isn't the client's.
  for (const picture of body.querySelectorAll<HTMLImageElement>("img[src]")) {
    picture.src = siteFile(picture.getAttribute("src") ?? "");
  }
  if (!sheet) return [style, body];
  const link = document.createElement("link");
  link.rel = "stylesheet";
  link.href = sheet;
  return [style, link, body];
};

const openLink = (event: Event) => {
  const link = (event.target as Element).closest("a, area");
  if (!link) return;
  event.preventDefault();
  const address = link.getAttribute("href")?.trim();
  if (!address) return;
  if (address.startsWith("#")) {
    const place = (link.getRootNode() as ShadowRoot).getElementById(address.slice(1));
    place?.scrollIntoView({ behavior: "smooth" });
  } else followLink(address);
};
