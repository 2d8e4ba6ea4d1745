import { create, type StoreApi, type UseBoundStore } from "zustand";
import { readPreference, writePreference } from "~/platform/preferences";
import { forgetInvitation } from "./invitation";
import { startOfNavigation, useNavigationState } from "./navigationState";

type LoginState = {
  loggedIn: boolean;
  /** Counts every login and every end: key of the page host, and mark of requests that outlived their session. */
  sessionNumber: number;
  forgotPasswordMode: boolean;
};

export const useLoginState = create<LoginState>()(() => ({
  loggedIn: false,
  sessionNumber: 0,
  forgotPasswordMode: false,
}));

export const isLoggedIn = () => useLoginState.getState().loggedIn;
export const sessionNumber = () => useLoginState.getState().sessionNumber;

/**
 * `enabled` of queries for the player's own data. At the end of a session all that is on show is asked anew, before the
 * screens are rendered again: a plain `true` would still stand then, a function says no.
 */
export const useWhileLoggedIn = () => useLoginState((s) => s.loggedIn) && isLoggedIn;

let questions = new AbortController();

/** Breaks a question off when its session ends, and at each try to log in. Never for what changes anything. */
export const sessionSignal = () => questions.signal;

/** Breaks off all questions under way: a late answer would bring back the cookie of the session it was asked in. */
export const abortPendingReads = () => {
  questions.abort();
  questions = new AbortController();
};

const clearings = new Set<() => void>();

/** What belongs to a player registers here how it is cleared when the session ends. */
export const onSessionEnd = (clear: () => void) => {
  clearings.add(clear);
};

/** A store whose content belongs to the player. */
export const createPlayerStore = <T extends object>(initial: T): UseBoundStore<StoreApi<T>> => {
  const store = create<T>()(() => initial);
  onSessionEnd(() => store.setState(initial, true));
  return store;
};

const playerPreferences = [
  "isLoggedIn",
  "loginUserName",
  "loginReferral",
  "passwordChange",
  "rememberLogin",
  "playerObjectId",
];

export const startSession = () => {
  forgetInvitation();
  useLoginState.setState(({ sessionNumber: number }) => ({
    loggedIn: true,
    sessionNumber: number + 1,
    forgotPasswordMode: false,
  }));
};

/** Nothing of the player stays: used by the end of a session and by the logout. */
export const clearPlayer = () => {
  abortPendingReads();
  useLoginState.setState(({ sessionNumber: number }) => ({
    loggedIn: false,
    sessionNumber: number + 1,
    forgotPasswordMode: false,
  }));
  for (const key of playerPreferences) writePreference(key, undefined);
  const { route, goneNotice, sessionNotice } = useNavigationState.getState();
  useNavigationState.setState({ ...startOfNavigation, route, goneNotice, sessionNotice });
  for (const clear of clearings) clear();
};

/** The back office no longer knows the player: clears, and has it told, once. For a visitor there is nothing to end. */
export const endSession = () => {
  if (!isLoggedIn()) return;
  clearPlayer();
  useNavigationState.setState({ sessionNotice: true });
};

/**
 * The site says whose session it is. When it is another's, a page on a sibling address has put a foreign cookie in the
 * place of the player's: his money would go there.
 */
export const checkSessionOwner = (id: string) => {
  if (!isLoggedIn()) return;
  const known = readPreference("playerObjectId");
  if (!known) writePreference("playerObjectId", id);
  else if (known !== id) endSession();
};
