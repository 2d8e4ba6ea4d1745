import { clientPage } from "~/core/clientPage";
import { codeIn } from "~/core/invitation";
import { keepEntry } from "../fields/drafts";

/** A friend's link followed inside the client: the registration opens with his code, as if the client began at it. */
export const keepInvitation = (link = ""): void => {
  const code = clientPage(link) === "Register" && codeIn(link);
  if (code) keepEntry("referral code", code);
};
