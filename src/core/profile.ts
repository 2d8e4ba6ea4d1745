import { queryOptions, useQuery } from "@tanstack/react-query";
import { readPreference, writePreference } from "~/platform/preferences";
import { fetchData } from "./api/fetchData";
import { queryClient } from "./api/queryClient";
import { type Profile, readProfile } from "./records/profile";
import { isLoggedIn, useWhileLoggedIn } from "./session";

const loadProfile = async () => {
  const profile = await fetchData("profile", (data, { message }) =>
    message == null ? readProfile(data) : undefined,
  );
  // The next start knows the player by this name before his profile has come.
  if (isLoggedIn() && profile.userName) writePreference("loginUserName", profile.userName);
  return profile;
};

const profileQuery = queryOptions({
  queryKey: ["profile"],
  queryFn: loadProfile,
  staleTime: Number.POSITIVE_INFINITY,
});

/** `anew`: each screen that opens with it asks again, and shows what is known meanwhile. */
export const useProfile = ({ anew = false } = {}) =>
  useQuery({ ...profileQuery, enabled: useWhileLoggedIn(), refetchOnMount: anew ? "always" : true });

/** What is known of the player without asking. */
export const knownProfile = () => queryClient.getQueryData(profileQuery.queryKey);

export const knownPlayerCode = () => knownProfile()?.referralCode ?? readPreference("loginReferral");

/** The player's referral code, by which some requests name him. If the login didn't bring it, the profile does. */
export const playerCode = async () =>
  knownPlayerCode() ?? (await queryClient.fetchQuery(profileQuery)).referralCode;

const { queryKey } = profileQuery;

/** Asks anew and waits for the answer. One under way may be older than the player's last change: it is dropped. */
export const reloadProfile = () => {
  void queryClient.cancelQueries({ queryKey }, { silent: true });
  return queryClient.fetchQuery({ ...profileQuery, staleTime: 0 });
};

/** What the player has changed counts at once, also if the profile can't be loaded again. */
export const changeProfile = (changed: Partial<Profile>) => {
  queryClient.setQueryData(queryKey, (profile) => profile && { ...profile, ...changed });
  if (queryClient.isFetching({ queryKey })) reloadProfile().catch(() => {});
};
