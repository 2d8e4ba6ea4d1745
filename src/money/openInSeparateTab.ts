import { offerLink } from "~/controls/dialogs/offerLink";
import { refreshOnReturn } from "~/controls/refreshOnReturn";
import { type TextKey, t } from "~/core/texts/texts";
import { type Fields, openAddress, openBrowserTab } from "~/platform/links";
import { refreshMoneyNowAndLater } from "./refreshMoney";

/**
 * Opens what runs beside the client: in a tab, or in the device's browser. What it costs or brings shows once the player
 * looks at the client again. `text` says what waits behind a link that he has to tap himself.
 */
export const openInSeparateTab = async (
  name: string,
  address: string,
  text: TextKey,
  fields?: Fields,
): Promise<void> => {
  refreshOnReturn(refreshMoneyNowAndLater);
  if ((await openAddress(address, { fields }).catch(() => false)) || (await openBrowserTab(address))) return;
  offerLink(name, address, t(text), fields);
};
