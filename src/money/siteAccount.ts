import { parseLimit, siteCurrency } from "~/core/amounts";
import { flag, integer, type Raw, text } from "~/core/records/read";

/** What the site takes or adds: a share of the amount, or a sum as it was written. */
export type Charge = { value: string; percent: boolean };

/** An account of the site that players pay into: at a bank, in an e-wallet, a phone's credit, a crypto wallet. */
export type AccountOption = {
  id: string;
  name: string;
  holder?: string;
  holderShown: boolean;
  holderMasked: boolean;
  number?: string;
  /** 2: offline. */
  status?: number;
  min?: number;
  max?: number;
  /** As the site wrote them, also what is no sum of its money: "10 USDT". */
  minWritten?: string;
  maxWritten?: string;
  fee?: Charge;
  subsidy?: Charge;
  logo?: string;
  qrImage?: string;
};

export type DepositChannel = "bank" | "pulsa" | "ewallet" | "crypto" | "topUp";

const readCharge = (isPercent: unknown, percent: unknown, amount: unknown): Charge | undefined => {
  const share = flag(isPercent, false);
  // Some sites write "2.5%" there.
  const value = share ? text(percent)?.replace(/\s*%$/, "") : text(amount);
  return value ? { value, percent: share } : undefined;
};

/** A sum of the site's money. What has a sign or word of its own, as "10 USDT" or "2.5%", is none. */
export const siteSum = (written: unknown): number | undefined => {
  const sign = String(written).replace(/[\d\s.,-]+/g, "");
  return ["", "RP", siteCurrency().toUpperCase()].includes(sign.toUpperCase())
    ? parseLimit(written)
    : undefined;
};

/** Nobody can pay to "TQn9****cbLSE": it gives way to the full number, if that is the same one. */
export const unmaskedNumber = (number: string | undefined, full: string | undefined) => {
  const [start = "", end = ""] = number?.split(/\*.*\*|\*/) ?? [];
  const isSame = number?.includes("*") && full?.startsWith(start) && full.endsWith(end);
  return isSame ? full : number;
};

/** What all kinds of accounts tell under the same names. */
export const readAccount = (raw: Raw) => ({
  holder: text(raw.acc_name) ?? text(raw.bank_acc_name),
  holderShown: flag(raw.is_show_acc_name, true),
  holderMasked: flag(raw.is_mask_acc_name, true),
  number: unmaskedNumber(text(raw.acc_no), text(raw.o_acc_no)),
  status: integer(raw.status),
  min: siteSum(raw.min_deposit),
  max: siteSum(raw.max_deposit),
  minWritten: text(raw.min_deposit),
  maxWritten: text(raw.max_deposit),
  fee: readCharge(raw.percent_check, raw.percentage, raw.admin_fee),
  subsidy: readCharge(raw.s_percent_check, raw.s_percentage, raw.subsidi),
  qrImage: text(raw.account_image),
});
