import { goToPageKey } from "~/core/goToPageKey";
import { referralCodeIn } from "~/core/invitation";
import type { PageKey } from "~/core/pages";
import { setDraft } from "../fields/drafts";

/** A friend's link brings his code to the registration, as if the client had been opened with it. */
export const goToLinkedPage = (page: PageKey, link = ""): void => {
  const code = page === "Register" && referralCodeIn(link);
  if (code) setDraft("referral code", code);
  goToPageKey(page);
};
