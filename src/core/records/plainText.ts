import { text } from "./read";

/** A tag has attributes with values or none: "a<b and c>d" has no tag. */
const tag = /<\/?[a-z][a-z\d]*(\s[^<>]*=[^<>]*)?\s*\/?>/i;

export const isHtml = (content: string): boolean => tag.test(content);

const parse = (html: string) => new DOMParser().parseFromString(html, "text/html").body;

/** A text without tags in its own lines, though its signs came escaped: "Slots &amp; more". */
export const decodeEntities = (content: string): string =>
  content.includes("&") ? (parse(content.replaceAll("<", "&lt;")).textContent ?? "") : content;

const inOneLine = (content: string) => content.replace(/\s+/g, " ").trim();

const wordsOf = (html: string): string => {
  const body = parse(html);
  for (const code of body.querySelectorAll("script, style")) code.remove();
  // Where a line or a cell ends, a word does.
  for (const end of body.querySelectorAll("br, div, h1, h2, h3, h4, h5, h6, li, p, td, th, tr"))
    end.after(" ");
  return inOneLine(body.textContent ?? "");
};

/** The words of a text that may be HTML; without tags they keep their lines. */
export const htmlToText = (content: string): string =>
  isHtml(content) ? wordsOf(content) : decodeEntities(content).trim();

export const plainText = (content: string): string => inOneLine(htmlToText(content));

/** A name or a title as people write them for web pages: in a list or a button it stands as words alone. */
export const title = (value: unknown): string | undefined => plainText(text(value) ?? "") || undefined;
