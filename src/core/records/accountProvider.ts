import { listOf, object, text, ungrouped } from "./read";

/** How the back office calls the two kinds of accounts that money goes to. */
export const accountMethods = { bank: "5", wallet: "7" } as const;
export type AccountKind = keyof typeof accountMethods;

/** A bank or an e-wallet where players have accounts. Only banks have a code. */
type AccountProvider = { name: string; code?: string };

/** Where a player may have the accounts that a site pays out to. A kind that the site doesn't take is absent. */
export type AccountChoices = { banks?: AccountProvider[]; wallets?: AccountProvider[] };

export const readBanks = (value: unknown) =>
  listOf(ungrouped(value, "bank_name"), (entry): AccountProvider | undefined => {
    const name = text(entry.bank_name);
    return name ? { name, code: text(entry.bank_code) } : undefined;
  });

/** One form sends their bare names in place of records. */
export const readWallets = (value: unknown) =>
  ungrouped(value, "provider_name").flatMap((entry): AccountProvider[] => {
    const name = text(object(entry)?.provider_name ?? entry);
    return name ? [{ name }] : [];
  });
