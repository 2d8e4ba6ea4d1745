import { requestGetExclusive } from "~/core/api/client";
import { SessionChangedError } from "~/core/api/errors";
import { fetchData } from "~/core/api/fetchData";
import type { ApiPath } from "~/core/api/paths";
import { queryClient } from "~/core/api/queryClient";
import { object, text } from "~/core/records/read";
import { sessionNumber } from "~/core/session";
import { depositInfoQuery } from "~/money/depositInfo";
import { waitForPendingReads } from "~/platform/http";

/**
 * Good for one deposit or withdrawal, and asked for by the tap that sends it: the session may forget that of an open form.
 */
export const formToken = async (form: ApiPath, name: "deposit_token" | "withdraw_token") => {
  const startedIn = sessionNumber();
  // The forms open without this list. If it came now, the session would forget the token.
  if (queryClient.isFetching(depositInfoQuery)) await waitForPendingReads(7_000);
  if (sessionNumber() !== startedIn) throw new SessionChangedError();
  return text((await fetchData(form, object, requestGetExclusive))[name]);
};
