import { useUnderWay } from "~/controls/useChange";

/** Then no form is asked for: each brings a token, and some sites know a player's last one only. */
export const useMoneyUnderWay = () => useUnderWay("deposit", "gateway", "withdrawal");
