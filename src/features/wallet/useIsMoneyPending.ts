import { useIsPending } from "~/controls/useSiteMutation";

/** While this is `true`, no form may load. Each form brings a new token, and some sites only accept the latest one. */
export const useIsMoneyPending = () => useIsPending("deposit", "gateway", "withdrawal");
