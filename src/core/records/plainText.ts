import { text } from "./read";

/** Matches an HTML tag. Attributes must have a value, because "a<b and c>d" contains no tag. */
const tagPattern = /<\/?[a-z][a-z\d]*(\s[^<>]*=[^<>]*)?\s*\/?>/i;

export const isHtml = (content: string): boolean => tagPattern.test(content);

const parseHtml = (html: string) => new DOMParser().parseFromString(html, "text/html").body;

/** Decodes HTML entities such as "&amp;" in a text without tags. Line breaks stay. */
export const decodeEntities = (content: string): string =>
  content.includes("&") ? (parseHtml(content.replaceAll("<", "&lt;")).textContent ?? "") : content;

const collapseSpaces = (content: string) => content.replace(/\s+/g, " ").trim();

const extractText = (html: string): string => {
  const body = parseHtml(html);
  for (const code of body.querySelectorAll("script, style")) code.remove();
  // Separates the last word of a line or table cell from the next one.
  for (const end of body.querySelectorAll("br, div, h1, h2, h3, h4, h5, h6, li, p, td, th, tr"))
    end.after(" ");
  return collapseSpaces(body.textContent ?? "");
};

/** Removes tags and decodes entities. Only a text without tags keeps its line breaks. */
export const htmlToText = (content: string): string =>
  isHtml(content) ? extractText(content) : decodeEntities(content).trim();

export const plainText = (content: string): string => collapseSpaces(htmlToText(content));

/** Returns a name or title as plain text, because site editors may write HTML. */
export const title = (value: unknown): string | undefined => plainText(text(value) ?? "") || undefined;
