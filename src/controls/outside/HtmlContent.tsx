import { useEffect, useRef } from "react";
import { decodeEntities, isHtml, plainText } from "~/core/records/plainText";
import readable from "~/theme/readable.css?inline";
import { followLink } from "./followLink";
import styles from "./HtmlContent.module.css";
import { adaptPastedStyles, replaceNonBreakingSpaces } from "./pastedText";
import { siteFileUrl, siteStylesheetUrl } from "./siteHtmlUrls";

type Props = {
  html: string;
  /** Adds the site's own stylesheet. Its colours are made for pages, not for panels or pop-ups. */
  siteStyles?: boolean;
};

/** Text from the back office: HTML or plain text with line breaks. */
export function HtmlContent(props: Props) {
  if (isHtml(props.html)) return <HtmlFragment {...props} />;
  return <p className={styles.text}>{replaceNonBreakingSpaces(decodeEntities(props.html))}</p>;
}

/**
 * Shows an HTML fragment at its full height. Its shadow root contains a <body>, so that stylesheets for complete pages
 * work. The fragment's styles don't affect the client. From the client, the fragment only inherits properties such as
 * the text colour.
 */
function HtmlFragment({ html, siteStyles = false }: Props) {
  const host = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const root = host.current?.shadowRoot ?? host.current?.attachShadow({ mode: "open" });
    if (!root) return;
    root.addEventListener("click", openLink);
    let isCurrent = true;
    void toSafeContent(html).then((content) => {
      if (!isCurrent) return;
      const body = createBody(content);
      // Keeps the line breaks of the source if the HTML has no tags that break lines.
      if (!/<(br|div|li|p|td)\b/i.test(html)) body.style.whiteSpace = "pre-line";
      root.replaceChildren(...createStylesheets(siteStyles), body);
      adaptPastedStyles(body, root.host);
    });
    return () => {
      isCurrent = false;
    };
  }, [html, siteStyles]);
  // The fragment's own styles can change the inner element, but not the outer one, which keeps the fragment in place.
  return (
    <div className={styles.box}>
      <div ref={host} />
    </div>
  );
}

const toSafeContent = async (html: string): Promise<DocumentFragment | string> => {
  try {
    const { cleanHtml } = await import("./cleanHtml");
    return cleanHtml(html) ?? "";
  } catch {
    // The sanitiser could not be loaded, so only the plain text is safe.
    return plainText(html);
  }
};

const baseStyles = `
  :host { display: block }
  body { margin: 0; overflow-x: auto; overflow-wrap: break-word }
  body > :first-child { margin-top: 0 }
  body > :last-child { margin-bottom: 0 }
  ol, ul { padding-inline-start: 1.5em }
  a { color: color-mix(in srgb, var(--html-view-link-colour) 40%, currentColor) }
  img, video { max-width: 100% !important; height: auto !important }
  table { width: 99% !important; table-layout: auto !important; min-width: 0 !important; height: auto !important; overflow-wrap: normal }
`;

/** Lets wide tables scroll separately from the text. */
const wrapTables = (body: HTMLElement) => {
  for (const table of body.querySelectorAll("table:not(table table)")) {
    const box = document.createElement("div");
    box.style.overflowX = "auto";
    table.replaceWith(box);
    box.append(table);
  }
};

const createBody = (content: DocumentFragment | string): HTMLElement => {
  const body = document.createElement("body");
  body.append(content);
  wrapTables(body);
  const textNodes = document.createTreeWalker(body, NodeFilter.SHOW_TEXT);
  while (textNodes.nextNode())
    textNodes.currentNode.nodeValue = replaceNonBreakingSpaces(textNodes.currentNode.nodeValue ?? "");
  // Image URLs without a host belong to the site's server. In the Android app, that isn't the client's server.
  for (const picture of body.querySelectorAll<HTMLImageElement>("img[src]")) {
    picture.src = siteFileUrl(picture.getAttribute("src") ?? "");
  }
  return body;
};

const createStylesheets = (siteStyles: boolean): HTMLElement[] => {
  const style = document.createElement("style");
  style.textContent = baseStyles + readable;
  const siteStylesheet = siteStyles && siteStylesheetUrl();
  if (!siteStylesheet) return [style];
  const link = document.createElement("link");
  link.rel = "stylesheet";
  link.href = siteStylesheet;
  return [style, link];
};

const openLink = (event: Event) => {
  const link = (event.target as Element).closest("a, area");
  if (!link) return;
  event.preventDefault();
  const url = link.getAttribute("href")?.trim();
  if (!url) return;
  if (url.startsWith("#")) {
    const name = CSS.escape(url.slice(1));
    const target = (link.getRootNode() as ShadowRoot).querySelector(`#${name}, [name="${name}"]`);
    target?.scrollIntoView({ behavior: "smooth" });
  } else followLink(url);
};
