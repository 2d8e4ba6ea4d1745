import { parseLimit, siteCurrency } from "~/core/amounts";
import { flag, integer, type Raw, text } from "~/core/records/read";

/** A fee or subsidy: a percentage, or an amount as the site wrote it. */
export type Charge = { value: string; percent: boolean };

/** An account of the site that receives deposits: bank account, e-wallet, phone credit or crypto wallet. */
export type AccountOption = {
  id: string;
  name: string;
  holder?: string;
  holderShown: boolean;
  holderMasked: boolean;
  number?: string;
  /** 2 means offline. */
  status?: number;
  min?: number;
  max?: number;
  /** Unparsed limits. They may be in another currency, such as "10 USDT". */
  rawMin?: string;
  rawMax?: string;
  fee?: Charge;
  subsidy?: Charge;
  logo?: string;
  qrImage?: string;
};

export type DepositChannel = "bank" | "pulsa" | "ewallet" | "crypto" | "topUp";

const readCharge = (isPercent: unknown, percent: unknown, amount: unknown): Charge | undefined => {
  const usesPercent = flag(isPercent, false);
  // Removes the percent sign, which only some sites include.
  const value = usesPercent ? text(percent)?.replace(/\s*%$/, "") : text(amount);
  return value ? { value, percent: usesPercent } : undefined;
};

/** Parses an amount in the site's currency. Returns `undefined` for other units, such as "10 USDT" or "2.5%". */
export const parseSiteAmount = (raw: unknown): number | undefined => {
  const unit = String(raw).replace(/[\d\s.,-]+/g, "");
  return ["", "RP", siteCurrency().toUpperCase()].includes(unit.toUpperCase()) ? parseLimit(raw) : undefined;
};

/**
 * Replaces a masked number such as "TQn9****cbLSE" by the full number if the visible characters match. Players can't
 * pay to a masked number.
 */
export const unmaskNumber = (number: string | undefined, full: string | undefined) => {
  const [start = "", end = ""] = number?.split(/\*.*\*|\*/) ?? [];
  const isSame = number?.includes("*") && full?.startsWith(start) && full.endsWith(end);
  return isSame ? full : number;
};

/** Reads the fields that all kinds of accounts have in common. */
export const readAccount = (raw: Raw) => ({
  holder: text(raw.acc_name) ?? text(raw.bank_acc_name),
  holderShown: flag(raw.is_show_acc_name, true),
  holderMasked: flag(raw.is_mask_acc_name, true),
  number: unmaskNumber(text(raw.acc_no), text(raw.o_acc_no)),
  status: integer(raw.status),
  min: parseSiteAmount(raw.min_deposit),
  max: parseSiteAmount(raw.max_deposit),
  rawMin: text(raw.min_deposit),
  rawMax: text(raw.max_deposit),
  fee: readCharge(raw.percent_check, raw.percentage, raw.admin_fee),
  subsidy: readCharge(raw.s_percent_check, raw.s_percentage, raw.subsidi),
  qrImage: text(raw.account_image),
});
