import { useEffect, useRef } from "react";
import { decodeEntities, isHtml, plainText } from "~/core/records/plainText";
import readable from "~/theme/readable.css?inline";
import { followLink } from "./followLink";
import styles from "./HtmlContent.module.css";
import { adaptPastedStyles, softBlanks } from "./pastedText";
import { siteFile, siteSheetAddress } from "./siteHtml";

type Props = {
  html: string;
  /** The site's own stylesheet. Its colours are made for the page, not for a panel or pop-up upon it. */
  siteStyles?: boolean;
};

/** A text of the back office: HTML, or words in lines of their own. */
export function HtmlContent(props: Props) {
  if (isHtml(props.html)) return <HtmlFragment {...props} />;
  return <p className={styles.words}>{softBlanks(decodeEntities(props.html))}</p>;
}

/**
 * Shows a fragment at its full height. It stands in a <body> of its own, so that stylesheets made for whole pages fit,
 * and neither its styles nor ours reach across.
 */
function HtmlFragment({ html, siteStyles = false }: Props) {
  const host = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const root = host.current?.shadowRoot ?? host.current?.attachShadow({ mode: "open" });
    if (!root) return;
    root.addEventListener("click", openLink);
    let current = true;
    void parse(html).then((content) => {
      if (!current) return;
      const body = frame(content);
      // People who used no tags to end their lines have ended them by "Enter".
      if (!/<(br|div|li|p|td)\b/i.test(html)) body.style.whiteSpace = "pre-line";
      root.replaceChildren(...sheets(siteStyles), body);
      adaptPastedStyles(body, root.host);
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
  img, video { max-width: 100% !important; height: auto !important }
  table { width: 99% !important; table-layout: auto !important; min-width: 0 !important; height: auto !important; overflow-wrap: normal }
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

const frame = (content: DocumentFragment | string): HTMLElement => {
  const body = document.createElement("body");
  body.append(content);
  frameTables(body);
  const words = document.createTreeWalker(body, NodeFilter.SHOW_TEXT);
  while (words.nextNode()) words.currentNode.nodeValue = softBlanks(words.currentNode.nodeValue ?? "");
  // Pictures named without a server lie on the site's, which on a phone isn't the client's.
  for (const picture of body.querySelectorAll<HTMLImageElement>("img[src]")) {
    picture.src = siteFile(picture.getAttribute("src") ?? "");
  }
  return body;
};

const sheets = (siteStyles: boolean): HTMLElement[] => {
  const style = document.createElement("style");
  style.textContent = ownStyles + readable;
  const sheet = siteStyles && siteSheetAddress();
  if (!sheet) return [style];
  const link = document.createElement("link");
  link.rel = "stylesheet";
  link.href = sheet;
  return [style, link];
};

const openLink = (event: Event) => {
  const link = (event.target as Element).closest("a, area");
  if (!link) return;
  event.preventDefault();
  const address = link.getAttribute("href")?.trim();
  if (!address) return;
  if (address.startsWith("#")) {
    const name = CSS.escape(address.slice(1));
    const place = (link.getRootNode() as ShadowRoot).querySelector(`#${name}, [name="${name}"]`);
    place?.scrollIntoView({ behavior: "smooth" });
  } else followLink(address);
};
