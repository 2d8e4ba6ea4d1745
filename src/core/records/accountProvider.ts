import { flattenGroups, listOf, object, text } from "./read";

/** The back office's numbers for the two kinds of receiving accounts. */
export const accountMethods = { bank: "5", wallet: "7" } as const;
export type AccountKind = keyof typeof accountMethods;

/** A bank or an e-wallet provider. Only banks have a code. */
type AccountProvider = { name: string; code?: string };

/** Banks and e-wallets that the site pays out to. A list is `undefined` if the player can't add such an account. */
export type AccountChoices = { banks?: AccountProvider[]; wallets?: AccountProvider[] };

export const readBanks = (value: unknown) =>
  listOf(flattenGroups(value, "bank_name"), (entry): AccountProvider | undefined => {
    const name = text(entry.bank_name);
    return name ? { name, code: text(entry.bank_code) } : undefined;
  });

/** For one form, the back office returns a list of names instead of objects. */
export const readWallets = (value: unknown) =>
  flattenGroups(value, "provider_name").flatMap((entry): AccountProvider[] => {
    const name = text(object(entry)?.provider_name ?? entry);
    return name ? [{ name }] : [];
  });
