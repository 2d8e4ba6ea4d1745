import { closePopups } from "../dialogs/openPopup";
import { goToLinkedPage } from "./goToLinkedPage";
import { linkTarget } from "./linkTarget";
import { openExternal } from "./openExternal";

/** Follows a link in the site's content. Call this directly in the tap handler, otherwise browsers block the window. */
export const followLink = (link: string): void => {
  const target = linkTarget(link);
  if (!target) return;
  if ("url" in target) return void openExternal(target.url);
  closePopups();
  goToLinkedPage(target.page, link);
};
