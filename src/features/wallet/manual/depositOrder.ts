import type { FormFields } from "~/core/api/client";
import type { Fault } from "~/core/fieldRules";
import type { TextKey } from "~/core/texts/texts";
import type { AccountOption, DepositChannel } from "~/money/siteAccount";
import type { DepositPromotion } from "../depositPromotions";
import { depositChannels } from "./depositChannels";

/** An absent limit doesn't limit. */
export const depositAmountFault = (
  amount: number | undefined,
  { min = 0, max = Number.POSITIVE_INFINITY }: Pick<AccountOption, "min" | "max">,
): TextKey | undefined => {
  if (!amount) return "ValidDepositAmountError";
  if (amount < min) return "DepositAmountLowError";
  return amount > max ? "DepositAmountMaxError" : undefined;
};

const shortestReference = 5;
export const longestReference = 35;

export const referenceFault = (reference: string, channel: DepositChannel): TextKey | undefined => {
  if (!depositChannels[channel].referenceNeeded) return undefined;
  if (!reference) return "Please enter reference number";
  return reference.length < shortestReference ? "referrenceValidation" : undefined;
};

/** What looks wrong about a reference number, whether or not one is needed. It stops nobody: the site knows better. */
export const referenceWarning = (reference: string): Fault | undefined => {
  if (!reference) return undefined;
  if (reference.length < shortestReference) return "referrenceValidation";
  return /^[0-9a-zA-Z,. /\\-]+$/.test(reference) ? undefined : "referrenceValidation1";
};

export type DepositOrder = {
  channel: DepositChannel;
  account: Pick<AccountOption, "id">;
  /** Id of the player's own account. */
  sender?: string;
  amount: number;
  reference: string;
  promotion?: DepositPromotion;
  receipt?: File;
  token: string;
};

/** What "deposits_store" is sent. */
export const depositFields = ({ channel, promotion, receipt, ...order }: DepositOrder): FormFields => {
  const { method, type, fromAccount } = depositChannels[channel];
  return {
    deposite_amount: String(order.amount),
    bank_name: order.account.id,
    ref_no: order.reference,
    ...(promotion && { promo_event: promotion.id ?? promotion.code }),
    bank_user_id: (fromAccount && order.sender) || "0",
    deposite_method: String(method),
    termcondition: "on",
    deposit_token: order.token,
    ...(type && { deposit_type: type }),
    // The back office takes receipts under this type only, whatever they are.
    ...(receipt && { receipt: new File([receipt], receipt.name, { type: "image/png" }) }),
  };
};

const stillChecked = "Deposit anda belum selesai, Harap tunggu atau kirim lagi setelah 5 menit.";

/** The site wraps one of its messages in other words. */
export const refusalText = (message: string) => (message.includes(stillChecked) ? stillChecked : message);
