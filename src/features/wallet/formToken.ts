import { ask } from "~/core/api/ask";
import { requestAlone } from "~/core/api/client";
import { SessionChanged } from "~/core/api/failures";
import type { ApiPath } from "~/core/api/paths";
import { queryClient } from "~/core/api/queryClient";
import { object, text } from "~/core/records/read";
import { sessionNumber } from "~/core/session";
import { depositInfoQuery } from "~/money/depositInfo";
import { questionsAnswered } from "~/platform/http";

/**
 * Good for one deposit or withdrawal, and asked for by the tap that sends it: the session may forget that of an open form.
 */
export const formToken = async (form: ApiPath, name: "deposit_token" | "withdraw_token") => {
  const startedIn = sessionNumber();
  // The forms open without this list. If it came now, the session would forget the token.
  if (queryClient.isFetching(depositInfoQuery)) await questionsAnswered(7_000);
  if (sessionNumber() !== startedIn) throw new SessionChanged();
  return text((await ask(form, object, requestAlone))[name]);
};
