import { offerLink } from "~/controls/dialogs/offerLink";
import { refreshOnReturn } from "~/controls/refreshOnReturn";
import { type TextKey, t } from "~/core/texts/texts";
import { type Fields, openBrowserTab, openUrl } from "~/platform/links";
import { refreshMoneyNowAndLater } from "./refreshMoney";

/**
 * Opens a page in a new tab or in the device's browser, and refetches balances each time the player returns. If the tab
 * is blocked, a dialog shows `text` and a link to the page.
 */
export const openInSeparateTab = async (
  name: string,
  url: string,
  text: TextKey,
  fields?: Fields,
): Promise<void> => {
  refreshOnReturn(refreshMoneyNowAndLater);
  if ((await openUrl(url, { fields }).catch(() => false)) || (await openBrowserTab(url))) return;
  offerLink(name, url, t(text), fields);
};
