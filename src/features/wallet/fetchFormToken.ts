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
 * Requests a single-use token for a deposit or withdrawal. Call it on submit, not when the form opens, because the
 * session may lose the token in the meantime.
 */
export const fetchFormToken = async (form: ApiPath, name: "deposit_token" | "withdraw_token") => {
  const initialSession = sessionNumber();
  // Waits for a pending request for the deposit list, because its response would remove the new token from the session.
  if (queryClient.isFetching(depositInfoQuery)) await waitForPendingReads(7_000);
  if (sessionNumber() !== initialSession) throw new SessionChangedError();
  return text((await fetchData(form, object, requestGetExclusive))[name]);
};
