import { endsSession, type Reply } from "~/core/api/client";
import { csrfToken } from "~/core/api/csrfToken";
import { OutcomeUnknownError, SessionChangedError, statusGone } from "~/core/api/errors";
import { isServerCrash } from "~/core/api/outcome";
import { changeSession } from "~/core/api/requestQueue";
import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { pageAfterLogin } from "~/core/pageAfterLogin";
import { knownProfile, reloadProfile } from "~/core/profile";
import { readAnswer } from "~/core/records/answer";
import { abortPendingReads, clearPlayer, isLoggedIn, sessionNumber, startSession } from "~/core/session";
import { reloadCommonViewData } from "~/core/site";
import type { TextKey } from "~/core/texts/texts";
import { waitAtMost } from "~/core/waitAtMost";
import { writeFlag, writePreference } from "~/platform/preferences";
import { subscribeToEmails } from "./emailSubscription";
import { type NextStep, nextStep } from "./nextStep";
import { rememberLogin } from "./rememberedLogin";
import { oneByOne } from "./retryAsGuest";

/** Somebody on the way in, from the first form to the last code. */
export type LoginAttempt = {
  /** As typed. */
  userName?: string;
  remember?: boolean;
  registered?: boolean;
  /** A PIN or code is all that is left. */
  halfway?: boolean;
  /** Said when no answer came to something that may have been done all the same. */
  unknown?: TextKey;
  /** Wants the site's e-mails. */
  subscribe?: boolean;
  /** Whether the site wants a new password: the last reply that said so counts. */
  passwordChange?: boolean;
};

/** The player is in: what the client knows is his from here on, and the page where he belongs opens. */
const completeLogin = async ({
  userName,
  remember = true,
  subscribe,
  passwordChange = false,
}: LoginAttempt) => {
  // Asked anew, for the last player's answers must not decide for this one. If a question fails, only what it would
  // have told is missing.
  const answers = Promise.allSettled([reloadCommonViewData(), reloadProfile()]);
  const [common] = (await waitAtMost(10_000, answers)) ?? [];
  const profile = knownProfile();
  writePreference("isLoggedIn", "yes");
  writePreference("loginUserName", profile?.userName ?? userName);
  writePreference("loginReferral", profile?.referralCode);
  writePreference("playerObjectId", common?.status === "fulfilled" ? common.value.playerObjectId : undefined);
  writeFlag("passwordChange", passwordChange);
  rememberLogin(remember);
  // The new session takes no answer of the old one: what hasn't come is asked anew there.
  if (!common) abortPendingReads();
  startSession();
  if (!common) void reloadCommonViewData().catch(() => {});
  goToPageKey(pageAfterLogin());
  if (subscribe) void subscribeToEmails(true);
};

/** An older try's reply may come late and put its own player into the session: then the client starts anew with him. */
const showWhoIsIn = async () => {
  const shown = knownProfile()?.userName;
  const { userName } = await reloadProfile();
  if (!shown || userName === shown) return;
  writePreference("loginUserName", userName);
  writePreference("playerObjectId", undefined);
  location.reload();
};

const tryToEnter = async (
  request: () => Promise<Reply>,
  arrival: LoginAttempt,
): Promise<NextStep | undefined> => {
  let reply: Reply | undefined;
  let unknown = false;
  try {
    reply = await changeSession(request);
    if (reply.status === statusGone) return undefined;
    unknown = isServerCrash(readAnswer(reply.body), reply.status);
  } catch (error) {
    if (error instanceof SessionChangedError) {
      if (isLoggedIn()) void showWhoIsIn().catch(() => {});
      return undefined;
    }
    unknown = error instanceof OutcomeUnknownError;
  }
  if (unknown && arrival.unknown) return { kind: "refused", message: arrival.unknown };
  if (arrival.halfway && reply && endsSession(reply)) {
    // No PIN or code helps any more: he begins again.
    clearPlayer();
    useNavigationState.setState({ sessionNotice: true });
    return undefined;
  }
  // Each try ends the token. What he sends next, such as another password, finds the new one there.
  csrfToken().catch(() => {});
  const step = nextStep(reply, arrival.registered);
  if (step.kind === "refused") return step;
  const passwordChange = step.passwordChange ?? arrival.passwordChange;
  if (step.kind === "in") await completeLogin({ ...arrival, passwordChange });
  return { ...step, passwordChange };
};

/**
 * The one way in. Sends what may let the player in, and lets him in if it does; otherwise the screen shows the step
 * that is left. `undefined`: it no longer matters. One try at a time, also from a form that was closed and opened
 * again: of two at once, one player might be shown while the other is logged in.
 */
export const attemptLogin = (
  request: () => Promise<Reply>,
  arrival: LoginAttempt,
): Promise<NextStep | undefined> => {
  const startedIn = sessionNumber();
  return oneByOne(async () => (sessionNumber() === startedIn ? tryToEnter(request, arrival) : undefined));
};
