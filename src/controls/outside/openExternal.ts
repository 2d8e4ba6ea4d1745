import { t } from "~/core/texts/texts";
import { type Fields, openUrl } from "~/platform/links";
import { blockTaps } from "../tapGuard";
import { showToast } from "../toast";
import { isAnyMutationPending } from "../useSiteMutation";

/**
 * Opens a URL outside the client, and shows a message if that fails. Call this directly in the tap handler, because
 * browsers block windows that open later. Taps are blocked briefly, so that a double tap doesn't open two windows.
 */
export const openExternal = async (url: string, fields?: Fields): Promise<boolean> => {
  blockTaps();
  // Keeps the client in this tab while a write request is pending, because replacing the client would abort the
  // request.
  const fallbackToSameTab = !isAnyMutationPending();
  const opened = await openUrl(url, { fallbackToSameTab, fields }).catch(() => false);
  if (!opened) showToast(t("This link can't be opened"));
  return opened;
};
