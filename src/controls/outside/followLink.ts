import { clientPage } from "~/core/clientPage";
import { closePopups } from "../dialogs/openPopup";
import { goToLinkedPage } from "./goToLinkedPage";
import { openExternal } from "./openExternal";
import { siteFile } from "./siteHtml";

/** Follows a link in what the site's people wrote. To be called in the tap itself. */
export const followLink = (link: string): void => {
  // They write "#" or "javascript:;" where a picture leads nowhere.
  if (/^\s*(#|javascript:)/i.test(link)) return;
  const page = clientPage(link);
  if (!page) return void openExternal(siteFile(link));
  closePopups();
  goToLinkedPage(page, link);
};
