import { requestPostJson } from "~/core/api/client";
import { resolveOutcome } from "~/core/api/outcome";
import { updateCachedProfile } from "~/core/profile";

export const setEmailSubscription = async (wanted: boolean) => {
  const result = await resolveOutcome(
    requestPostJson("ajaxUpdateEmailSubscription", { is_email_subscription: wanted ? 1 : 0 }),
  );
  if (result?.accepted) updateCachedProfile({ emailSubscription: wanted });
  return result;
};
