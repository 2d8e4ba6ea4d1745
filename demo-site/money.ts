import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { recordDepositProgress } from "./progress.ts";
import { requirePlayer } from "./sessions.ts";
import type { Site } from "./site.ts";
import { getTransactionKind, type Transaction } from "./transactions.ts";

/** Formats an amount like the back office: 1,250,000.50 */
export const formatAmount = (amount: number): string =>
  amount.toLocaleString("en-US", { minimumFractionDigits: 2, maximumFractionDigits: 2 });

/** Adds a pending transaction. The amount is immediately deducted from the wallet that it leaves. */
export const recordTransaction = (
  site: Site,
  player: Account,
  details: Pick<Transaction, "amount" | "method"> & Partial<Transaction>,
): Transaction => {
  const transaction: Transaction = {
    id: Math.max(0, ...site.transactions.map(({ id }) => id)) + 1,
    playerId: player.id,
    holder: player.userName,
    status: "pending",
    createdAt: Date.now(),
    ...details,
  };
  site.transactions.unshift(transaction);
  if (transaction.from) player.wallets[transaction.from] -= transaction.amount;
  return transaction;
};

const createNotificationText = (transaction: Transaction): string => {
  const { amount, reason, status, to } = transaction;
  const kind = getTransactionKind(transaction);
  const amountText = `IDR ${formatAmount(amount)}`;
  if (status === "rejected") return `Your ${kind} of ${amountText} was rejected: ${reason}`;
  if (kind === "transfer") return `${amountText} went to your ${to?.toUpperCase()} wallet.`;
  return `Your ${kind} of ${amountText} has ${kind === "deposit" ? "arrived" : "been paid out"}.`;
};

/** Accepts a pending transaction, or rejects it and returns the money. The player gets a notification. */
export const settleTransaction = (site: Site, transaction: Transaction, rejectionReason?: string) => {
  const player = site.accounts.find(({ id }) => id === transaction.playerId);
  // The demo site may have been reset in the meantime.
  if (transaction.status !== "pending" || !player || !site.transactions.includes(transaction)) return;
  const wallet = rejectionReason ? transaction.from : transaction.to;
  if (wallet) player.wallets[wallet] += transaction.amount;
  transaction.status = rejectionReason ? "rejected" : "confirmed";
  transaction.reason = rejectionReason;
  transaction.settledAt = Date.now();
  if (!rejectionReason && getTransactionKind(transaction) === "deposit")
    recordDepositProgress(player, transaction.amount, transaction.promotion);
  site.notifications.notify(player, rejectionReason ? 2 : 1, createNotificationText(transaction));
};

const settleAsConfigured = (site: Site, transaction: Transaction) =>
  settleTransaction(
    site,
    transaction,
    site.settings.decision === "reject" ? "The account holder has another name." : undefined,
  );

/** Simulates the site's staff, who check each transaction after a while. */
export const settleLater = (site: Site, transaction: Transaction) => {
  setTimeout(() => settleAsConfigured(site, transaction), Number(site.settings.settle) * 1000).unref();
};

/** Accepts or rejects the newest pending transaction. Skips deposits that the player still has to pay. */
export const settleNewest = (site: Site) => {
  const newest = site.transactions.find(({ status, paymentUrl }) => status === "pending" && !paymentUrl);
  if (newest) settleAsConfigured(site, newest);
};

/** Adds a deposit and accepts it immediately. */
export const creditDeposit = (site: Site, player: Account, amount: number) => {
  if (amount > 0)
    settleTransaction(site, recordTransaction(site, player, { amount, to: "main", method: "Ocean Bank" }));
};

export const addBalanceEndpoints = (backOffice: BackOffice) => {
  backOffice.get(
    "/getBal",
    requirePlayer((c, player) => c.json({ data: formatAmount(player.wallets.main) })),
  );

  backOffice.get(
    "/getRefWalletBal",
    requirePlayer((c, player) =>
      c.json(
        player.isReferrer
          ? { data: formatAmount(player.wallets.referral) }
          : { message: "Referral is not active yet" },
      ),
    ),
  );
};
