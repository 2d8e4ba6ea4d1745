import { useBackKey } from "../layers";
import { type Change, useChange } from "../useChange";
import { useSubmission } from "./useSubmission";

/** Like `useSubmission`, for what mustn't go out twice. The back key waits: who left wouldn't hear the outcome. */
export const useHeldSubmission = (kind: Change) => {
  const submission = useSubmission(useChange(kind));
  useBackKey(submission[0], () => {});
  return submission;
};
