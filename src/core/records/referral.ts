import { type Country, readCountries } from "./commonViewData";
import { flag, idOf, integer, listOf, object, text } from "./read";

/** A member whom the player has referred. Times are shown as the back office sends them. */
export type DownlineMember = {
  /** Position in the complete list, starting at 1. */
  number: number;
  userName?: string;
  joined?: string;
  lastLogin?: string;
  firstDeposit?: string;
  lastDeposit?: string;
};

export const readDownline = (value: unknown): DownlineMember[] | undefined => {
  const data = object(value);
  if (data?.ref_down == null) return undefined;
  return listOf(data.ref_down, (raw) => ({
    userName: text(raw.user_name),
    joined: text(raw.created_on),
    lastLogin: text(raw.last_login),
    firstDeposit: text(raw.fst_depo),
    lastDeposit: text(raw.lst_depo),
  })).map((member, index) => ({ number: index + 1, ...member }));
};

/** Commission rates by type of game and by referral level. */
export type ReferralProgramme = {
  levels: 1 | 3;
  commissions: { title?: string; rates: (string | undefined)[] }[];
  /** HTML from the back office, like `details`. */
  terms?: string;
  details?: string;
};

export const readReferralProgramme = (value: unknown): ReferralProgramme | undefined => {
  const data = object(value);
  if (!data) return undefined;
  const levels = text(data.MaxLvl) === "1" ? 1 : 3;
  return {
    levels,
    commissions: listOf(data.commisions, (raw) => ({
      title: text(raw.Title),
      rates: [text(raw.ReffLvl1), text(raw.ReffLvl2), text(raw.ReffLvl3)].slice(0, levels),
    })),
    terms: text(data.referral_tnc),
    details: text(data.details),
  };
};

/** Options of the application for the referral programme, and the state of the player's last application. */
export type ReferralApplication = {
  /** If empty, the player can only verify an e-mail address. */
  countries: Country[];
  accounts: { id: string; provider: string; number: string }[];
  mayAddBank: boolean;
  state: "open" | "waiting" | "approved" | "rejected";
  reason?: string;
};

const states: Record<number, ReferralApplication["state"]> = { 1: "waiting", 6: "approved", 7: "rejected" };

export const readReferralApplication = (value: unknown): ReferralApplication | undefined => {
  const data = object(value);
  if (!data) return undefined;
  const latest = object(data.latest_activate_record);
  return {
    countries: readCountries(data.countryList),
    accounts: listOf(data.userBanks, (raw) => {
      const [id, number] = [idOf(raw), text(raw.acc_no)];
      return id && number ? { id, number, provider: text(raw.provider_name) ?? "" } : undefined;
    }),
    mayAddBank: flag(data.user_bank_add_status, false),
    state: states[integer(latest?.status) ?? 0] ?? "open",
    reason: text(latest?.reject_reason),
  };
};
