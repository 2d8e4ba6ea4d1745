/** A tag has attributes with values or none: "a<b and c>d" has no tag. */
const tag = /<\/?[a-z][a-z\d]*(\s[^<>]*=[^<>]*)?\s*\/?>/i;

export const isHtml = (text: string): boolean => tag.test(text);

/** The words of a text that may be HTML. */
export const plainText = (text: string): string => {
  if (!isHtml(text)) return text;
  const { body } = new DOMParser().parseFromString(text, "text/html");
  for (const code of body.querySelectorAll("script, style")) code.remove();
  // Where a line or a cell ends, a word does.
  for (const end of body.querySelectorAll("br, div, h1, h2, h3, h4, h5, h6, li, p, td, th, tr"))
    end.after(" ");
  return (body.textContent ?? "").replace(/\s+/g, " ").trim();
};
