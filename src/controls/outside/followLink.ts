import { closePopups } from "../dialogs/openPopup";
import { goToLinkedPage } from "./goToLinkedPage";
import { linkTarget } from "./linkTarget";
import { openExternal } from "./openExternal";

/** Follows a link in what the site's people wrote. To be called in the tap itself. */
export const followLink = (link: string): void => {
  const target = linkTarget(link);
  if (!target) return;
  if ("address" in target) return void openExternal(target.address);
  closePopups();
  goToLinkedPage(target.page, link);
};
