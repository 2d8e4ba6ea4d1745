import { flag, listOf, object, type Raw, text, texts } from "./read";

/** A provider whose games need money in a separate game wallet. */
export type WalletProviderRule = {
  name: string;
  categories?: string[];
  currencies?: string[];
  active: boolean;
};

export type GameLaunchEvent = { endDate?: string; game?: Raw; category?: string };

export type ProviderSettings = {
  wallets: WalletProviderRule[];
  /** Game wallets that this site's template shows. */
  showWallet?: string[];
  gameLaunchEvent?: GameLaunchEvent;
};

const readOptionalTexts = (value: unknown) => (value == null ? undefined : texts(value));

export const readGameLaunchEvent = (value: unknown): GameLaunchEvent | undefined => {
  const raw = object(value);
  return raw && { endDate: text(raw.endDate), game: object(raw.game), category: text(raw.category) };
};

export const readProviderSettings = (value: unknown, template = ""): ProviderSettings => {
  const raw = object(value) ?? {};
  return {
    wallets: listOf(raw.wallets, (rule) => {
      const name = text(rule.name);
      if (!name) return undefined;
      return {
        name,
        categories: readOptionalTexts(rule.category),
        currencies: readOptionalTexts(rule.currencies),
        active: flag(rule.isActive, false),
      };
    }),
    showWallet: readOptionalTexts(object(raw.showWallet)?.[template]),
    gameLaunchEvent: readGameLaunchEvent(raw.gameLaunchEvent),
  };
};
