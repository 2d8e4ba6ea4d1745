import { t } from "~/core/texts/texts";
import { type Fields, openAddress } from "~/platform/links";
import { blockTaps } from "../tapGuard";
import { showToast } from "../toast";
import { isAnyMutationPending } from "../useSiteMutation";

/**
 * Opens an address from outside, outside the client. The player is told when it is of a kind that isn't
 * opened, or when nothing took it. To be called in the tap itself: browsers block later windows.
 * A quick second tap opens no second one.
 */
export const openExternal = async (address: string, fields?: Fields): Promise<boolean> => {
  blockTaps();
  // A page that made way would cut off a deposit that is being sent.
  const fallbackToSameTab = !isAnyMutationPending();
  const opened = await openAddress(address, { fallbackToSameTab, fields }).catch(() => false);
  if (!opened) showToast(t("This link can't be opened"));
  return opened;
};
