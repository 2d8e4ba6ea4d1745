import type { PopupBanner } from "~/core/records/popup";
import { staticBase } from "~/core/staticFiles";
import { normalizeImageUrl } from "../normalizeImageUrl";
import { followLink } from "../outside/followLink";
import { HtmlContent } from "../outside/HtmlContent";
import { siteFileUrl } from "../outside/siteHtmlUrls";
import { openPopup } from "./openPopup";
import { BannerPopup } from "./popups";

/** Replaces the placeholder for the URL of the image server in the site's HTML. */
const insertImageServer = (html: string) => html.replaceAll("{{S3_Servername}}", staticBase());

const loadPicture = (url: string | undefined) => {
  const picture = new Image();
  picture.src = normalizeImageUrl(url) ?? "";
  return picture.decode();
};

/** Loads the images in advance. If they loaded later, the close button would move away under the player's finger. */
export const preloadBannerPopup = async ({ image, html }: PopupBanner): Promise<void> => {
  if (!html) return loadPicture(image);
  const { images } = new DOMParser().parseFromString(insertImageServer(html), "text/html");
  await Promise.allSettled([...images].map((one) => loadPicture(siteFileUrl(one.getAttribute("src") ?? ""))));
};

/** Shows an image, which may have a link, or the site's own HTML. */
export const showBannerPopup = (
  { image, link, html }: PopupBanner,
  follow: (link: string) => void = followLink,
) =>
  openPopup(() => (
    <BannerPopup image={image} onTap={() => link && follow(link)}>
      {html && <HtmlContent html={insertImageServer(html)} />}
    </BannerPopup>
  ));
