/*
 * Checks a withdrawal amount, builds the request and sends it. `buildWithdrawalFields` is
 * synchronous and merges the amount and source wallet with fields that depend on the destination.
 * `sendWithdrawal` takes the finished fields, adds a form token just before posting and turns the
 * response into an outcome. The amount isn't checked again on the way, so callers have to run
 * `withdrawAmountError` first.
 */
import { formatMoney } from "~/core/amounts";
import { requestPostJson } from "~/core/api/client";
import { resolveOutcomeByMessage } from "~/core/api/outcome";
import type { ValidationError } from "~/core/fieldRules";
import { type AccountKind, accountMethods } from "~/core/records/accountProvider";
import { type TextKey, t } from "~/core/texts/texts";
import { fetchFormToken } from "../fetchFormToken";
import type { WithdrawForm } from "./withdrawForm";

/** The wallet to withdraw from. "game" is the back office's name for the main wallet. */
export type SourceWallet = "game" | "referral";

/**
 * `to` selects the variant, so each destination carries only the values that its request needs.
 */
export type Destination =
  | { to: "existing"; accountId: string }
  | { to: "new"; kind: AccountKind; provider: string; number: string }
  | { to: "crypto"; token: string; network: string; address: string };

/**
 * Returns a message instead of a bare key, because the limit has to follow the translated text:
 * 10.5 gives "… 10.50".
 */
const limitError = (key: TextKey, limit: number) => ({ message: `${t(key)} ${formatMoney(limit)}` }) as const;

/** Error shown for an amount. Only the first two errors block the form, because the back office checks the limits. */
export const withdrawAmountError = (
  amount: number | undefined,
  { balance, min = 0, max = Number.POSITIVE_INFINITY }: { balance?: number; min?: number; max?: number },
): ValidationError | undefined => {
  // Also catches 0 and `NaN`, which would pass the comparisons below or give a less fitting error.
  if (!amount) return "ValidWithdrawAmountError";
  // An unknown balance skips this check. It comes before the limits, so 8 with a balance of 5 and
  // a minimum of 10 reports the balance.
  if (balance !== undefined && amount > balance) return "WithdrawalAmountMoreThenWallet";
  if (amount < min) return limitError("ValidWithdrawAmountError1", min);
  return amount > max ? limitError("ValidWithdrawAmountError2", max) : undefined;
};

/** Because of the return type, TypeScript reports an error if a kind of destination isn't handled here. */
const buildDestinationFields = (
  destination: Destination,
  { fullName, crypto }: WithdrawForm,
): Record<string, string | undefined> => {
  switch (destination.to) {
    case "existing":
      return { withdrawType: "existing", user_acc_id: destination.accountId, acc_name: fullName };
    case "new":
      return {
        withdrawType: "new",
        acc_type: accountMethods[destination.kind],
        acc_no: destination.number,
        new_bank: destination.provider,
        acc_name: fullName,
      };
    case "crypto":
      // The gateway's name takes the place of "existing" or "new". The account fields are sent as
      // empty strings, not left out.
      return {
        withdrawType: crypto?.gateway,
        acc_no: "",
        user_acc_id: "",
        crypto_token: destination.token,
        crypto_network: destination.network,
        crypto_address: destination.address,
      };
  }
};

export const buildWithdrawalFields = (
  amount: number,
  wallet: SourceWallet,
  destination: Destination,
  form: WithdrawForm,
) => ({
  amount: String(amount),
  ...buildDestinationFields(destination, form),
  wallet_type: wallet,
});

/**
 * The token is awaited while the request body is being built, so the post only starts once the
 * token has arrived. Each submission fetches its own.
 */
const sendFields = async (fields: ReturnType<typeof buildWithdrawalFields>) =>
  requestPostJson("withdraw-submit", {
    ...fields,
    withdraw_token: await fetchFormToken("account/withdrawal", "withdraw_token"),
  });

/**
 * Passes on the pending promise, so a failed token fetch reaches the outcome handling just like a
 * failed post.
 */
export const sendWithdrawal = (fields: ReturnType<typeof buildWithdrawalFields>) =>
  resolveOutcomeByMessage(sendFields(fields), {
    refusedMessage: "Unable to Withdraw Payment.Contact Administrator...",
  });
