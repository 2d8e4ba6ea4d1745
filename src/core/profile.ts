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
  // The next start uses this name until the profile has loaded.
  if (isLoggedIn() && profile.userName) writePreference("loginUserName", profile.userName);
  return profile;
};

const profileQuery = queryOptions({
  queryKey: ["profile"],
  queryFn: loadProfile,
  staleTime: Number.POSITIVE_INFINITY,
});

/**
 * With `refetch`, the profile is reloaded each time the component mounts. The cached profile is shown in the meantime.
 */
export const useProfile = ({ refetch = false } = {}) =>
  useQuery({ ...profileQuery, enabled: useWhileLoggedIn(), refetchOnMount: refetch ? "always" : true });

export const cachedProfile = () => queryClient.getQueryData(profileQuery.queryKey);

export const cachedPlayerCode = () => cachedProfile()?.referralCode ?? readPreference("loginReferral");

/**
 * Returns the player's referral code, which identifies them in some requests. Loads the profile if the code is unknown.
 */
export const loadPlayerCode = async () =>
  cachedPlayerCode() ?? (await queryClient.fetchQuery(profileQuery)).referralCode;

const { queryKey } = profileQuery;

/** Reloads the profile. Cancels a pending request, because its response may be older than the player's last change. */
export const reloadProfile = () => {
  void queryClient.cancelQueries({ queryKey }, { silent: true });
  return queryClient.fetchQuery({ ...profileQuery, staleTime: 0 });
};

/** Shows the player's changes immediately, even if the profile can't be reloaded. */
export const updateCachedProfile = (changed: Partial<Profile>) => {
  queryClient.setQueryData(queryKey, (profile) => profile && { ...profile, ...changed });
  if (queryClient.isFetching({ queryKey })) reloadProfile().catch(() => {});
};
