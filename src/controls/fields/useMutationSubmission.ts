import { useBackKey } from "../layers";
import { type MutationKind, useSiteMutation } from "../useSiteMutation";
import { useSubmission } from "./useSubmission";

/** Like `useSubmission`, for what mustn't go out twice. The back key waits: who left wouldn't hear the outcome. */
export const useMutationSubmission = (kind: MutationKind) => {
  const submission = useSubmission(useSiteMutation(kind));
  useBackKey(submission[0], () => {});
  return submission;
};
