import { queryOptions, useQuery } from "@tanstack/react-query";
import { requestGetParsed } from "./api/client";
import { RequestFailure } from "./api/failures";
import { queryClient } from "./api/queryClient";
import { type Profile, readProfile } from "./records/profile";
import { object, text } from "./records/read";
import { useWhileLoggedIn } from "./session";

const profileQuery = queryOptions({
  queryKey: ["profile"],
  queryFn: async () => {
    const { status, body } = await requestGetParsed("profile");
    const reply = object(body);
    const profile = reply?.message == null ? readProfile(reply?.data) : undefined;
    if (!profile) throw new RequestFailure(text(reply?.message) ?? "Failed to load data!", status);
    return profile;
  },
  staleTime: Number.POSITIVE_INFINITY,
});

export const useProfile = () => useQuery({ ...profileQuery, enabled: useWhileLoggedIn() });

/** What is known of the player without asking. */
export const knownProfile = () => queryClient.getQueryData(profileQuery.queryKey);

/** Asks anew and waits for the answer. */
export const reloadProfile = () => queryClient.fetchQuery({ ...profileQuery, staleTime: 0 });

/** What the player has changed counts at once, also if the profile can't be loaded again. */
export const changeProfile = (changed: Partial<Profile>) =>
  queryClient.setQueryData(profileQuery.queryKey, (profile) => profile && { ...profile, ...changed });
