import { useBackKey } from "../layers";
import { type MutationKind, useSiteMutation } from "../useSiteMutation";
import { useSubmission } from "./useSubmission";

/**
 * Like `useSubmission`, for write requests that must not be sent twice. The back key is disabled while a request is
 * pending, because a player who leaves wouldn't see the outcome.
 */
export const useMutationSubmission = (kind: MutationKind) => {
  const submission = useSubmission(useSiteMutation(kind));
  useBackKey(submission[0], () => {});
  return submission;
};
