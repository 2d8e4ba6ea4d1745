import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { forPlayer } from "./sessions.ts";
import type { Site } from "./site.ts";

/** Amounts as the back office writes them: 1,250,000.50 */
export const amountText = (amount: number): string =>
  amount.toLocaleString("en-US", { minimumFractionDigits: 2, maximumFractionDigits: 2 });

/** Money has come in: the player is told, wherever he is logged in. */
export const deposit = (site: Site, player: Account, amount: number) => {
  if (!(amount > 0)) return;
  player.wallets.main += amount;
  const id = `m${String(site.movements.length + 1).padStart(6, "0")}`;
  site.movements.unshift({ id, kind: "deposit", holder: player.userName, amount, at: Date.now() });
  site.notices.notify(player, 1, `Your deposit of IDR ${amountText(amount)} has arrived.`);
};

export const addMoney = (backOffice: BackOffice) => {
  backOffice.get(
    "/getBal",
    forPlayer((c, player) => c.json({ data: amountText(player.wallets.main) })),
  );

  backOffice.get(
    "/getRefWalletBal",
    forPlayer((c, player) =>
      c.json(
        player.referrer
          ? { data: amountText(player.wallets.referral) }
          : { message: "Referral is not active yet" },
      ),
    ),
  );
};
