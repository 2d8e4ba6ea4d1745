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
 * Requests a single-use token for a deposit or withdrawal. Call it when the player submits the form, because the
 * session may have lost the token from when the form opened.
 */
export const fetchFormToken = async (form: ApiPath, name: "deposit_token" | "withdraw_token") => {
  const initialSession = sessionNumber();
  // The forms can open while the deposit list is loading. Its response would remove the new token from the session.
  if (queryClient.isFetching(depositInfoQuery)) await waitForPendingReads(7_000);
  if (sessionNumber() !== initialSession) throw new SessionChangedError();
  return text((await fetchData(form, object, requestGetExclusive))[name]);
};
