/** An account's holder, as far as the site lets him be seen. */
type Holder = { holder?: string; holderShown: boolean; holderMasked: boolean };

const masked = (words: string) => `XXXX - XXXX -${words.slice(-4)}`;

/** One of the site's accounts: "BCA - BUDI SANTOSO", "BCA - XXXX - XXXX -TOSO" or "BCA". */
export const siteAccountLabel = ({ name, holder, holderShown, holderMasked }: Holder & { name: string }) => {
  if (!holderShown || !holder) return name;
  return `${name} - ${holderMasked ? masked(holder) : holder}`;
};

/** One of the player's own that he pays from: its number is always masked. */
export const senderAccountLabel = ({ name, number }: { name: string; number?: string }) =>
  siteAccountLabel({ name, holder: number, holderShown: true, holderMasked: true });

/** An account that the player is paid to: "BCA (1234567890)". */
export const registeredAccountLabel = ({ name, number }: { name: string; number?: string }) =>
  number ? `${name} (${number})` : name;
