/** The account holder, and whether the site shows the name in full, masked or not at all. */
type Holder = { holder?: string; holderShown: boolean; holderMasked: boolean };

const maskText = (text: string) => `XXXX - XXXX -${text.slice(-4)}`;

/** Label of a site account: "BCA - BUDI SANTOSO", "BCA - XXXX - XXXX -TOSO" or "BCA". */
export const formatSiteAccount = ({ name, holder, holderShown, holderMasked }: Holder & { name: string }) => {
  if (!holderShown || !holder) return name;
  return `${name} - ${holderMasked ? maskText(holder) : holder}`;
};

/** Label of an account that the player pays from. Its number is always masked. */
export const formatSenderAccount = ({ name, number }: { name: string; number?: string }) =>
  formatSiteAccount({ name, holder: number, holderShown: true, holderMasked: true });

/** Label of an account that the player withdraws to: "BCA (1234567890)". */
export const formatRegisteredAccount = ({ name, number }: { name: string; number?: string }) =>
  number ? `${name} (${number})` : name;
