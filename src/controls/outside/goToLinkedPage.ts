import { goToPageKey } from "~/core/goToPageKey";
import { referralCodeIn } from "~/core/invitation";
import type { PageKey } from "~/core/pages";
import { setDraft } from "../fields/drafts";

/**
 * Opens a page of the client. If the link is a referral link, its code is filled in, as if the client had been opened
 * with the link.
 */
export const goToLinkedPage = (page: PageKey, link = ""): void => {
  const code = page === "Register" && referralCodeIn(link);
  if (code) setDraft("referral code", code);
  goToPageKey(page);
};
