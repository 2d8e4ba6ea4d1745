import { answerTo } from "~/core/api/answerTo";
import { requestPostJson } from "~/core/api/client";
import { changeProfile } from "~/core/profile";

/** Whether the player gets the site's e-mails. The answer says whether the site agreed. */
export const subscribeToEmails = async (wanted: boolean) => {
  const answer = await answerTo(
    requestPostJson("ajaxUpdateEmailSubscription", { is_email_subscription: wanted ? 1 : 0 }),
  );
  if (answer?.accepted) changeProfile({ emailSubscription: wanted });
  return answer;
};
