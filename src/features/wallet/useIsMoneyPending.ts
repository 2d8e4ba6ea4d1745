import { useIsPending } from "~/controls/useSiteMutation";

/** While money is under way no form is asked for: each brings a token, and some sites know only a player's last one. */
export const useIsMoneyPending = () => useIsPending("deposit", "gateway", "withdrawal");
