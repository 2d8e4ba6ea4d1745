import { openPopup } from "~/controls/dialogs/openPopup";
import { BannerPopup } from "~/controls/dialogs/popups";
import { HtmlContent } from "~/controls/outside/HtmlContent";
import { openExternal } from "~/controls/outside/openExternal";
import { staticBase } from "~/core/staticFiles";
import type { PopupBanner } from "./homeView";

/** A picture that may lead somewhere, or a page of the site's own, which doesn't know where its pictures lie. */
export const showGreeting = ({ image, link, html }: PopupBanner) =>
  openPopup(() => (
    <BannerPopup image={image} onTap={() => link && void openExternal(link)}>
      {html && <HtmlContent html={html.replaceAll("{{S3_Servername}}", staticBase())} />}
    </BannerPopup>
  ));
