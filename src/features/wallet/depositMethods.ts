import type { TextKey } from "~/core/texts/texts";
import type { DepositInfo, Gateway, GatewayKind } from "~/money/depositInfo";
import type { AccountOption, DepositChannel } from "~/money/siteAccount";

/** A deposit method: manual transfers to the site's accounts, or payment gateways that confirm automatically. */
type DepositCard = { key: string; title: TextKey } & (
  | { groups: { channel: DepositChannel; accounts: AccountOption[] }[] }
  | { gateways: Gateway[] }
);

/** The site's key and the title of each channel's card. Both kinds of pulsa (phone credit) share one card. */
const manualCards: Record<DepositChannel, { key: string; title: TextKey }> = {
  bank: { key: "bank_manual", title: "bankTransferConfirmation" },
  ewallet: { key: "ewallet_manual", title: "E-Wallet" },
  pulsa: { key: "pulsa", title: "Pulsa" },
  topUp: { key: "pulsa", title: "Pulsa" },
  crypto: { key: "crypto", title: "Crypto" },
};
const channels = Object.keys(manualCards) as DepositChannel[];

type GatewayCard = { title: TextKey; kind: GatewayKind };
const gatewayCards: Record<string, GatewayCard> = {
  "payment_gateways-bank": { title: "bankPaymentService", kind: "bank" },
  "payment_gateways-ewallet": { title: "e-WalletPaymentService", kind: "ewallet" },
  "payment_gateways-qris": { title: "qris", kind: "qris" },
  "payment_gateways-crypto": { title: "Crypto", kind: "crypto" },
} satisfies Record<`payment_gateways-${GatewayKind}`, GatewayCard>;

/** Returns the deposit methods that have accounts or gateways, in the site's order. */
export const getDepositCards = (info: DepositInfo, gatewaysShown: boolean): DepositCard[] =>
  info.methods.flatMap((key): DepositCard[] => {
    const groups = channels
      .filter((channel) => manualCards[channel].key === key && info.accounts[channel].length > 0)
      .map((channel) => ({ channel, accounts: info.accounts[channel] }));
    if (groups[0]) return [{ key, title: manualCards[groups[0].channel].title, groups }];
    const gatewayCard = gatewaysShown ? gatewayCards[key] : undefined;
    if (!gatewayCard) return [];
    const gateways = info.gateways[gatewayCard.kind];
    return gateways.length > 0 ? [{ key, title: gatewayCard.title, gateways }] : [];
  });

/** Numbers of the payment methods in the back office. */
export const gatewayMethods: Record<GatewayKind, number> = { bank: 5, ewallet: 7, crypto: 8, qris: 9 };

export const getGatewayMethod = ({ method }: Pick<Gateway, "method">) =>
  gatewayMethods[method as GatewayKind] ?? gatewayMethods.bank;
