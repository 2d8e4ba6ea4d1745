/** Back offices leave out the scheme, join addresses with a slash too many, or leave a "%" in a file's name as it is. */
export const pictureAddress = (address: string | undefined): string | undefined => {
  const text = address?.trim();
  if (!text) return undefined;
  const whole = text.startsWith("//") ? `https:${text}` : text.replaceAll("////", "//");
  return whole.replace(/%(?![\da-f]{2})/gi, "%25");
};

/** A picture field holds a whole address or a name beneath `base`, often without its extension. */
export const resolveAbsoluteUrl = (base: string, field: string | undefined): string | undefined => {
  const text = field?.trim();
  if (!text) return undefined;
  const address = /https?:\/\//.test(text) ? text : text.startsWith("//") ? `https:${text}` : base + text;
  return /\.(png|jpg|jpeg|webp|gif)$/i.test(address) ? address : `${address}.webp`;
};
