import { t } from "~/core/texts/texts";
import { type Fields, openAddress } from "~/platform/links";
import { takeTaps } from "../shield";
import { showToast } from "../toast";
import { isAnythingUnderWay } from "../useChange";

/**
 * Opens an address from outside, outside the client. The player is told when it is of a kind that isn't
 * opened, or when nothing took it. To be called in the tap itself: browsers block later windows.
 * A quick second tap opens no second one.
 */
export const openExternal = async (address: string, fields?: Fields): Promise<boolean> => {
  takeTaps();
  // A page that made way would cut off a deposit that is being sent.
  const orHere = !isAnythingUnderWay();
  const opened = await openAddress(address, { orHere, fields }).catch(() => false);
  if (!opened) showToast(t("This link can't be opened"));
  return opened;
};
