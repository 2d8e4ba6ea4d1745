import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { kindOf, type Movement } from "./movements.ts";
import { countDeposit } from "./progress.ts";
import { forPlayer } from "./sessions.ts";
import type { Site } from "./site.ts";

/** Amounts as the back office writes them: 1,250,000.50 */
export const amountText = (amount: number): string =>
  amount.toLocaleString("en-US", { minimumFractionDigits: 2, maximumFractionDigits: 2 });

/** Writes money down that waits to be decided. What leaves a wallet leaves it at once. */
export const recordMovement = (
  site: Site,
  player: Account,
  entry: Pick<Movement, "amount" | "method"> & Partial<Movement>,
): Movement => {
  const movement: Movement = {
    id: Math.max(0, ...site.movements.map(({ id }) => id)) + 1,
    playerId: player.id,
    holder: player.userName,
    status: "waiting",
    at: Date.now(),
    ...entry,
  };
  site.movements.unshift(movement);
  if (movement.from) player.wallets[movement.from] -= movement.amount;
  return movement;
};

const news = (movement: Movement): string => {
  const { amount, reason, status, to } = movement;
  const kind = kindOf(movement);
  const money = `IDR ${amountText(amount)}`;
  if (status === "rejected") return `Your ${kind} of ${money} was rejected: ${reason}`;
  if (kind === "transfer") return `${money} went to your ${to?.toUpperCase()} wallet.`;
  return `Your ${kind} of ${money} has ${kind === "deposit" ? "arrived" : "been paid out"}.`;
};

/** Moves what waits to where it was going, or back. The player is told, wherever he is logged in. */
export const decide = (site: Site, movement: Movement, refusal?: string) => {
  const player = site.accounts.find(({ id }) => id === movement.playerId);
  // After a fresh start nobody knows of it any more.
  if (movement.status !== "waiting" || !player || !site.movements.includes(movement)) return;
  const wallet = refusal ? movement.from : movement.to;
  if (wallet) player.wallets[wallet] += movement.amount;
  movement.status = refusal ? "rejected" : "confirmed";
  movement.reason = refusal;
  movement.decidedAt = Date.now();
  if (!refusal && kindOf(movement) === "deposit") countDeposit(player, movement.amount, movement.promotion);
  site.notices.notify(player, refusal ? 2 : 1, news(movement));
};

const decideAsSet = (site: Site, movement: Movement) =>
  decide(
    site,
    movement,
    site.settings.decision === "reject" ? "The account holder has another name." : undefined,
  );

/** Somebody of the site looks at it a little later. */
export const decideSoon = (site: Site, movement: Movement) => {
  setTimeout(() => decideAsSet(site, movement), Number(site.settings.settle) * 1000).unref();
};

/** The newest that waits for the site, not for the player to pay. */
export const decideNewest = (site: Site) => {
  const newest = site.movements.find(({ status, paymentLink }) => status === "waiting" && !paymentLink);
  if (newest) decideAsSet(site, newest);
};

/** Money that needs nobody's decision. */
export const deposit = (site: Site, player: Account, amount: number) => {
  if (amount > 0)
    decide(site, recordMovement(site, player, { amount, to: "main", method: "Bank Central Asia" }));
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
