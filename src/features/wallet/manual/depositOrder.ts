import type { FormFields } from "~/core/api/client";
import type { ValidationError } from "~/core/fieldRules";
import type { TextKey } from "~/core/texts/texts";
import type { AccountOption, DepositChannel } from "~/money/siteAccount";
import type { DepositPromotion } from "../depositPromotions";
import { depositChannels } from "./depositChannels";

/** Returns the error for a deposit amount. Limits that aren't set are ignored. */
export const depositAmountError = (
  amount: number | undefined,
  { min = 0, max = Number.POSITIVE_INFINITY }: Pick<AccountOption, "min" | "max">,
): TextKey | undefined => {
  if (!amount) return "ValidDepositAmountError";
  if (amount < min) return "DepositAmountLowError";
  return amount > max ? "DepositAmountMaxError" : undefined;
};

const minReferenceLength = 5;
export const maxReferenceLength = 35;

export const referenceError = (reference: string, channel: DepositChannel): TextKey | undefined => {
  if (!depositChannels[channel].referenceRequired) return undefined;
  if (!reference) return "Please enter reference number";
  return reference.length < minReferenceLength ? "referrenceValidation" : undefined;
};

/**
 * Warning for a reference number that is short or has unusual characters. It doesn't block the form, only
 * `referenceError` does.
 */
export const referenceWarning = (reference: string): ValidationError | undefined => {
  if (!reference) return undefined;
  if (reference.length < minReferenceLength) return "referrenceValidation";
  return /^[0-9a-zA-Z,. /\\-]+$/.test(reference) ? undefined : "referrenceValidation1";
};

export type DepositOrder = {
  channel: DepositChannel;
  account: Pick<AccountOption, "id">;
  /** ID of the account that the player pays from. */
  sender?: string;
  amount: number;
  reference: string;
  promotion?: DepositPromotion;
  receipt?: File;
  token: string;
};

/** Fields of the "deposits_store" request. */
export const buildDepositFields = ({ channel, promotion, receipt, ...order }: DepositOrder): FormFields => {
  const { method, type, needsSender } = depositChannels[channel];
  return {
    deposite_amount: String(order.amount),
    bank_name: order.account.id,
    ref_no: order.reference,
    ...(promotion && { promo_event: promotion.id ?? promotion.code }),
    bank_user_id: (needsSender && order.sender) || "0",
    deposite_method: String(method),
    termcondition: "on",
    deposit_token: order.token,
    ...(type && { deposit_type: type }),
    // The back office only accepts this type, whatever the format of the image is.
    ...(receipt && { receipt: new File([receipt], receipt.name, { type: "image/png" }) }),
  };
};

const knownRefusal = "Deposit anda belum selesai, Harap tunggu atau kirim lagi setelah 5 menit.";

/** Returns a known message without the text that the site adds around it. Other messages are returned unchanged. */
export const extractKnownRefusal = (message: string) =>
  message.includes(knownRefusal) ? knownRefusal : message;
