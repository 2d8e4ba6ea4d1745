import type { PopupBanner } from "~/core/records/popup";
import { staticBase } from "~/core/staticFiles";
import { followLink } from "../outside/followLink";
import { HtmlContent } from "../outside/HtmlContent";
import { siteFile } from "../outside/siteHtml";
import { pictureAddress } from "../pictureAddress";
import { openPopup } from "./openPopup";
import { BannerPopup } from "./popups";

/** The site's HTML has a placeholder where the server of its pictures belongs. */
const wholePage = (html: string) => html.replaceAll("{{S3_Servername}}", staticBase());

const loadPicture = (address: string | undefined) => {
  const picture = new Image();
  picture.src = pictureAddress(address) ?? "";
  return picture.decode();
};

/** A picture that comes after the greeting pushes the cross away: a tap that is to close would open it. */
export const preloadBannerPopup = async ({ image, html }: PopupBanner): Promise<void> => {
  if (!html) return loadPicture(image);
  const { images } = new DOMParser().parseFromString(wholePage(html), "text/html");
  await Promise.allSettled([...images].map((one) => loadPicture(siteFile(one.getAttribute("src") ?? ""))));
};

/** A picture that may lead somewhere, or a page of the site's own. */
export const showBannerPopup = (
  { image, link, html }: PopupBanner,
  follow: (link: string) => void = followLink,
) =>
  openPopup(() => (
    <BannerPopup image={image} onTap={() => link && follow(link)}>
      {html && <HtmlContent html={wholePage(html)} />}
    </BannerPopup>
  ));
