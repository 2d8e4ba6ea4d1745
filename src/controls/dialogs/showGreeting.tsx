import type { PopupBanner } from "~/core/records/popup";
import { staticBase } from "~/core/staticFiles";
import { followLink } from "../outside/followLink";
import { HtmlContent } from "../outside/HtmlContent";
import { openPopup } from "./openPopup";
import { BannerPopup } from "./popups";

/** A picture that may lead somewhere, or a page of the site's own, which doesn't know where its pictures lie. */
export const showGreeting = (
  { image, link, html }: PopupBanner,
  follow: (link: string) => void = followLink,
) =>
  openPopup(() => (
    <BannerPopup image={image} onTap={() => link && follow(link)}>
      {html && <HtmlContent html={html.replaceAll("{{S3_Servername}}", staticBase())} />}
    </BannerPopup>
  ));
