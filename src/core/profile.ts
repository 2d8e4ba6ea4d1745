import { queryOptions, useQuery } from "@tanstack/react-query";
import { readText } from "~/platform/preferences";
import { ask } from "./api/ask";
import { queryClient } from "./api/queryClient";
import { type Profile, readProfile } from "./records/profile";
import { useWhileLoggedIn } from "./session";

const profileQuery = queryOptions({
  queryKey: ["profile"],
  queryFn: () => ask("profile", (data, { message }) => (message == null ? readProfile(data) : undefined)),
  staleTime: Number.POSITIVE_INFINITY,
});

export const useProfile = () => useQuery({ ...profileQuery, enabled: useWhileLoggedIn() });

/** What is known of the player without asking. */
export const knownProfile = () => queryClient.getQueryData(profileQuery.queryKey);

/** His referral code, by which some requests of the back office know him. */
export const playerCode = () => knownProfile()?.referralCode ?? readText("loginReferral");

/** Asks anew and waits for the answer. */
export const reloadProfile = () => queryClient.fetchQuery({ ...profileQuery, staleTime: 0 });

/** What the player has changed counts at once, also if the profile can't be loaded again. */
export const changeProfile = (changed: Partial<Profile>) =>
  queryClient.setQueryData(profileQuery.queryKey, (profile) => profile && { ...profile, ...changed });
