import { HtmlContent } from "~/controls/HtmlContent";
import { openExternal } from "~/controls/openExternal";
import { BannerPopup, showPopup } from "~/controls/popups";
import { staticBase } from "~/core/staticFiles";
import type { HomeView } from "./homeView";

let greeted = false;

/** The first home view of a run may bring a banner that greets the player; later ones don't. */
export const greetOnce = ({ popup }: HomeView) => {
  if (greeted) return;
  greeted = true;
  if (!popup) return;
  const { image, link, html } = popup;
  void showPopup(
    <BannerPopup image={image} onTap={() => link && void openExternal(link)}>
      {html && <HtmlContent html={html.replaceAll("{{S3_Servername}}", staticBase())} siteStyles />}
    </BannerPopup>,
  );
};
