import { goToPageKey } from "~/core/goToPageKey";
import { codeIn } from "~/core/invitation";
import type { PageKey } from "~/core/pages";
import { keepEntry } from "../fields/drafts";

/** A friend's link brings his code to the registration, as if the client had been opened with it. */
export const goToLinkedPage = (page: PageKey, link = ""): void => {
  const code = page === "Register" && codeIn(link);
  if (code) keepEntry("referral code", code);
  goToPageKey(page);
};
