import { object, text } from "./read";

/** Welcome pop-up: an image, which may have a link, or HTML. */
export type PopupBanner = { image?: string; link?: string; html?: string };

export const readPopup = (value: unknown): PopupBanner | undefined => {
  const raw = object(value);
  if (!raw) return undefined;
  const html = text(raw.img_type) === "1" ? text(raw.multipleImgName) : undefined;
  const image = text(raw.image);
  return image || html ? { image, html, link: text(raw.url) } : undefined;
};
