import { useUnderWay } from "~/controls/useChange";

/** While money is under way no form is asked for: each brings a token, and some sites know only a player's last one. */
export const useMoneyUnderWay = () => useUnderWay("deposit", "gateway", "withdrawal");
