import { requestPostJson } from "~/core/api/client";
import { resolveOutcome } from "~/core/api/outcome";
import { changeProfile } from "~/core/profile";

/** Whether the player gets the site's e-mails. The answer says whether the site agreed. */
export const subscribeToEmails = async (wanted: boolean) => {
  const answer = await resolveOutcome(
    requestPostJson("ajaxUpdateEmailSubscription", { is_email_subscription: wanted ? 1 : 0 }),
  );
  if (answer?.accepted) changeProfile({ emailSubscription: wanted });
  return answer;
};
