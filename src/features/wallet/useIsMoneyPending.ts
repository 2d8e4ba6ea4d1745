import { useIsPending } from "~/controls/useSiteMutation";

/**
 * Whether a deposit or withdrawal is being sent. No form may load in the meantime, because each form that loads creates
 * a new token, and some sites only accept the latest token.
 */
export const useIsMoneyPending = () => useIsPending("deposit", "gateway", "withdrawal");
