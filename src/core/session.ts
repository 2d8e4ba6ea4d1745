import { create, type StoreApi, type UseBoundStore } from "zustand";
import { readPreference, writePreference } from "~/platform/preferences";
import { clearRegistrationUrl } from "./invitation";
import { initialNavigationState, useNavigationState } from "./navigationState";

type LoginState = {
  loggedIn: boolean;
  /** Increases with each start and end of a session. Used to remount the pages and to ignore late responses. */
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
 * Returns the option `enabled` for queries of the player's data: `false` for guests, and the function `isLoggedIn` for
 * players. The value `true` wouldn't be enough, because queries are refetched at the end of a session, before
 * components render again. At that time, `isLoggedIn` already returns `false`.
 */
export const useWhileLoggedIn = () => useLoginState((s) => s.loggedIn) && isLoggedIn;

let readsController = new AbortController();

/** Signal that aborts read requests when the session ends, and before and after each login, PIN and logout request. */
export const sessionSignal = () => readsController.signal;

/** Aborts pending read requests, because a late response could restore the cookie of the old session. */
export const abortPendingReads = () => {
  readsController.abort();
  readsController = new AbortController();
};

const sessionEndListeners = new Set<() => void>();

/** Registers a function that is called when the session ends, for example to delete the player's data. */
export const onSessionEnd = (listener: () => void) => {
  sessionEndListeners.add(listener);
};

/** Creates a store that is reset when the session ends. */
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
  clearRegistrationUrl();
  useLoginState.setState(({ sessionNumber: number }) => ({
    loggedIn: true,
    sessionNumber: number + 1,
    forgotPasswordMode: false,
  }));
};

/** Deletes the player's data and returns to the home page. */
export const clearPlayer = () => {
  abortPendingReads();
  useLoginState.setState(({ sessionNumber: number }) => ({
    loggedIn: false,
    sessionNumber: number + 1,
    forgotPasswordMode: false,
  }));
  for (const key of playerPreferences) writePreference(key, undefined);
  const { route, goneNotice, sessionNotice } = useNavigationState.getState();
  useNavigationState.setState({ ...initialNavigationState, route, goneNotice, sessionNotice });
  for (const listener of sessionEndListeners) listener();
};

/** Deletes the player's data and shows a notice that the session has expired. */
export const endSession = () => {
  if (!isLoggedIn()) return;
  clearPlayer();
  useNavigationState.setState({ sessionNotice: true });
};

/**
 * Ends the session if it belongs to another player, because deposits would go to that player's account. This can happen
 * if a page on another subdomain has replaced the session cookie.
 */
export const checkSessionOwner = (playerId: string) => {
  if (!isLoggedIn()) return;
  const known = readPreference("playerObjectId");
  if (!known) writePreference("playerObjectId", playerId);
  else if (known !== playerId) endSession();
};
