import type { BackOffice } from "./backOffice.ts";
import { forPlayer } from "./sessions.ts";

/** Amounts as the back office writes them: 1,250,000.50 */
export const amountText = (amount: number): string =>
  amount.toLocaleString("en-US", { minimumFractionDigits: 2, maximumFractionDigits: 2 });

export const addMoney = (backOffice: BackOffice) => {
  backOffice.get(
    "/getBal",
    forPlayer((c, player) => c.json({ data: amountText(player.wallets.main) })),
  );
};
