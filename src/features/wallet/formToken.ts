import { ask } from "~/core/api/ask";
import { requestAlone } from "~/core/api/client";
import { SessionChanged } from "~/core/api/failures";
import type { ApiPath } from "~/core/api/paths";
import { object, text } from "~/core/records/read";
import { sessionNumber } from "~/core/session";
import { questionsAnswered } from "~/platform/http";

/**
 * Good for one deposit or withdrawal, and asked for by the tap that sends it: the session may forget that of an open form.
 * A list that is late would make it forget this one, too.
 */
export const formToken = async (form: ApiPath, name: "deposit_token" | "withdraw_token") => {
  const startedIn = sessionNumber();
  await questionsAnswered(7_000);
  if (sessionNumber() !== startedIn) throw new SessionChanged();
  return text((await ask(form, object, requestAlone))[name]);
};
