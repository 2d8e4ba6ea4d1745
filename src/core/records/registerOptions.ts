import { type AccountChoices, readBanks, readWallets } from "./accountProvider";
import { type PatternDescription, readPatternDescription } from "./patternDescription";
import { title } from "./plainText";
import { flag, listOf, object, text } from "./read";

/** Options of the registration form that the site has set. */
export type RegisterOptions = AccountChoices & {
  token?: string;
  /** The registration requires a bank account or an e-wallet. */
  accountNeeded: boolean;
  emailShown: boolean;
  passwordPattern?: string;
  passwordPatternDescription?: PatternDescription;
  holderPattern?: string;
  holderPatternDescription?: PatternDescription;
  /** Names of the promotions for new members. */
  benefits: string[];
};

export const readRegisterOptions = (value: unknown): RegisterOptions | undefined => {
  const raw = object(value);
  return (
    raw && {
      token: text(raw.register_token),
      accountNeeded: flag(raw.is_register_need_acc, false),
      banks: flag(raw.is_register_need_bank) ? readBanks(raw.banks) : undefined,
      wallets: flag(raw.is_register_need_e_wallet) ? readWallets(raw.fund_methods) : undefined,
      emailShown: flag(raw.is_show_email, false),
      passwordPattern: text(raw.pwd_regex),
      passwordPatternDescription: readPatternDescription(raw.pwd_requirement),
      holderPattern: text(raw.accname_regex),
      holderPatternDescription: readPatternDescription(raw.accname_requirement),
      benefits: listOf(raw.promoTitles, (entry) => title(entry.name) ?? title(entry.name_lang_2)),
    }
  );
};
