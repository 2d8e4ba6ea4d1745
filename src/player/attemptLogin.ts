import { type ApiResponse, endsSession } from "~/core/api/client";
import { csrfToken } from "~/core/api/csrfToken";
import { OutcomeUnknownError, SessionChangedError, statusGone } from "~/core/api/errors";
import { isServerCrash } from "~/core/api/outcome";
import { runSessionChange } from "~/core/api/requestQueue";
import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { pageAfterLogin } from "~/core/pageAfterLogin";
import { cachedProfile, reloadProfile } from "~/core/profile";
import { readResult } from "~/core/records/apiResult";
import { abortPendingReads, clearPlayer, isLoggedIn, sessionNumber, startSession } from "~/core/session";
import { reloadCommonViewData } from "~/core/site";
import type { TextKey } from "~/core/texts/texts";
import { waitAtMost } from "~/core/waitAtMost";
import { writeFlag, writePreference } from "~/platform/preferences";
import { setEmailSubscription } from "./emailSubscription";
import { type NextStep, readNextStep } from "./nextStep";
import { rememberLogin } from "./rememberedLogin";
import { runOneAtATime } from "./retryAsGuest";

/** A login or registration, from the first form to the last code. */
export type LoginAttempt = {
  /** As typed by the player. */
  userName?: string;
  remember?: boolean;
  registered?: boolean;
  /** The request contains the PIN or code that completes a login. */
  isSecondStep?: boolean;
  /** Message for the player if it is unknown whether the request succeeded. */
  unknownMessage?: TextKey;
  /** The player wants to get the site's e-mails. */
  subscribe?: boolean;
  /** Whether the site requires a new password, according to the last response with this information. */
  passwordChange?: boolean;
};

/** Saves who has logged in, starts the session and opens the player's first page. */
const completeLogin = async ({
  userName,
  remember = true,
  subscribe,
  passwordChange = false,
}: LoginAttempt) => {
  // Requests the site's settings and the profile again, because data of the previous player must not be used here. If a
  // request fails, the login continues without its data.
  const responses = Promise.allSettled([reloadCommonViewData(), reloadProfile()]);
  const [common] = (await waitAtMost(10_000, responses)) ?? [];
  const profile = cachedProfile();
  writePreference("isLoggedIn", "yes");
  writePreference("loginUserName", profile?.userName ?? userName);
  writePreference("loginReferral", profile?.referralCode);
  writePreference("playerObjectId", common?.status === "fulfilled" ? common.value.playerObjectId : undefined);
  writeFlag("passwordChange", passwordChange);
  rememberLogin(remember);
  // If the responses take too long, aborts the requests and sends them again, because the new session must not use
  // responses of the old one.
  if (!common) abortPendingReads();
  startSession();
  if (!common) void reloadCommonViewData().catch(() => {});
  goToPageKey(pageAfterLogin());
  if (subscribe) void setEmailSubscription(true);
};

/** Reloads the client if a late response to an earlier attempt has logged in another player. */
const reloadIfPlayerChanged = async () => {
  const shownUserName = cachedProfile()?.userName;
  const { userName } = await reloadProfile();
  if (!shownUserName || userName === shownUserName) return;
  writePreference("loginUserName", userName);
  writePreference("playerObjectId", undefined);
  location.reload();
};

const runAttempt = async (
  request: () => Promise<ApiResponse>,
  attempt: LoginAttempt,
): Promise<NextStep | undefined> => {
  let response: ApiResponse | undefined;
  let isUnknown = false;
  try {
    response = await runSessionChange(request);
    if (response.status === statusGone) return undefined;
    isUnknown = isServerCrash(readResult(response.body), response.status);
  } catch (error) {
    if (error instanceof SessionChangedError) {
      if (isLoggedIn()) void reloadIfPlayerChanged().catch(() => {});
      return undefined;
    }
    isUnknown = error instanceof OutcomeUnknownError;
  }
  if (isUnknown && attempt.unknownMessage) return { kind: "refused", message: attempt.unknownMessage };
  if (attempt.isSecondStep && response && endsSession(response)) {
    // The session has ended, so a PIN or code no longer helps. The player has to start again.
    clearPlayer();
    useNavigationState.setState({ sessionNotice: true });
    return undefined;
  }
  // Each attempt invalidates the CSRF token, so get a new one for the next attempt, for example with another password.
  csrfToken().catch(() => {});
  const step = readNextStep(response, attempt.registered);
  if (step.kind === "refused") return step;
  const passwordChange = step.passwordChange ?? attempt.passwordChange;
  if (step.kind === "loggedIn") await completeLogin({ ...attempt, passwordChange });
  return { ...step, passwordChange };
};

/**
 * Sends a request that may log the player in, and starts the session on success. Otherwise, the screen has to show the
 * returned step. Returns `undefined` if the result no longer matters. Each attempt waits up to a few seconds for the
 * previous attempt, even if the form was closed and opened again. Otherwise, the client could show one player while
 * another player is logged in.
 */
export const attemptLogin = (
  request: () => Promise<ApiResponse>,
  attempt: LoginAttempt,
): Promise<NextStep | undefined> => {
  const sessionAtStart = sessionNumber();
  return runOneAtATime(async () =>
    sessionNumber() === sessionAtStart ? runAttempt(request, attempt) : undefined,
  );
};
