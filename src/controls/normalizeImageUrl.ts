/** Corrects common mistakes of back offices: a missing scheme, too many slashes, and a "%" that isn't escaped. */
export const normalizeImageUrl = (address: string | undefined): string | undefined => {
  const text = address?.trim();
  if (!text) return undefined;
  const absolute = text.startsWith("//") ? `https:${text}` : text.replaceAll("////", "//");
  return absolute.replace(/%(?![\da-f]{2})/gi, "%25");
};

/** An image field contains an absolute URL or a file name below `base`, often without its extension. */
export const resolveImageUrl = (base: string, field: string | undefined): string | undefined => {
  const text = field?.trim();
  if (!text) return undefined;
  const address = /https?:\/\//.test(text) ? text : text.startsWith("//") ? `https:${text}` : base + text;
  return /\.(png|jpg|jpeg|webp|gif)$/i.test(address) ? address : `${address}.webp`;
};
