import { formatMoney } from "~/core/amounts";
import { requestPostJson } from "~/core/api/client";
import { resolveMoneyOutcome } from "~/core/api/outcome";
import type { Fault } from "~/core/fieldRules";
import { type AccountKind, accountMethods } from "~/core/records/accountProvider";
import { type TextKey, t } from "~/core/texts/texts";
import { formToken } from "../formToken";
import type { WithdrawForm } from "./withdrawForm";

/** Where the money comes from: the main wallet or what friends have brought. */
export type SourceWallet = "game" | "referral";

/** Where it goes. */
export type Destination =
  | { to: "existing"; accountId: string }
  | { to: "new"; kind: AccountKind; provider: string; number: string }
  | { to: "crypto"; token: string; network: string; address: string };

const overLimit = (key: TextKey, limit: number) => ({ said: `${t(key)} ${formatMoney(limit)}` }) as const;

/** What is said of an amount. Only the first two keep it back: limits are for the site to judge. */
export const withdrawAmountFault = (
  amount: number | undefined,
  { balance, min = 0, max = Number.POSITIVE_INFINITY }: { balance?: number; min?: number; max?: number },
): Fault | undefined => {
  if (!amount) return "ValidWithdrawAmountError";
  if (balance !== undefined && amount > balance) return "WithdrawalAmountMoreThenWallet";
  if (amount < min) return overLimit("ValidWithdrawAmountError1", min);
  return amount > max ? overLimit("ValidWithdrawAmountError2", max) : undefined;
};

/** With this return type the compiler refuses a new kind of destination that has no fields here. */
const destinationFields = (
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

export const withdrawalFields = (
  amount: number,
  wallet: SourceWallet,
  destination: Destination,
  form: WithdrawForm,
) => ({
  amount: String(amount),
  ...destinationFields(destination, form),
  wallet_type: wallet,
});

const sendFields = async (fields: ReturnType<typeof withdrawalFields>) =>
  requestPostJson("withdraw-submit", {
    ...fields,
    withdraw_token: await formToken("account/withdrawal", "withdraw_token"),
  });

export const sendWithdrawal = (fields: ReturnType<typeof withdrawalFields>) =>
  resolveMoneyOutcome(sendFields(fields), {
    unexplained: "Unable to Withdraw Payment.Contact Administrator...",
  });
