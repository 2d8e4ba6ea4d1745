/** Corrects common mistakes of back offices: a missing scheme, too many slashes, and a "%" that isn't escaped. */
export const normalizeImageUrl = (url: string | undefined): string | undefined => {
  const text = url?.trim();
  if (!text) return undefined;
  const absolute = text.startsWith("//") ? `https:${text}` : text.replaceAll("////", "//");
  return absolute.replace(/%(?![\da-f]{2})/gi, "%25");
};

/**
 * Returns the URL of an image field, which contains an absolute URL or a file name below `base`, often without
 * extension.
 */
export const resolveImageUrl = (base: string, field: string | undefined): string | undefined => {
  const text = field?.trim();
  if (!text) return undefined;
  const url = /https?:\/\//.test(text) ? text : text.startsWith("//") ? `https:${text}` : base + text;
  return /\.(png|jpg|jpeg|webp|gif)$/i.test(url) ? url : `${url}.webp`;
};
