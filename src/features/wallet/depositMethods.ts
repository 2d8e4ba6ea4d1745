import type { TextKey } from "~/core/texts/texts";
import type { DepositInfo, Gateway, GatewayKind } from "~/money/depositInfo";
import type { AccountOption, DepositChannel } from "~/money/siteAccount";

/** One way to pay in: to an account of the site, or through companies that confirm the money themselves. */
type DepositCard = { key: string; title: TextKey } & (
  | { groups: { channel: DepositChannel; accounts: AccountOption[] }[] }
  | { gateways: Gateway[] }
);

/** The card of each kind of account, under the site's name for it. Pulsa comes in two kinds. */
const manual: Record<DepositChannel, { key: string; title: TextKey }> = {
  bank: { key: "bank_manual", title: "bankTransferConfirmation" },
  ewallet: { key: "ewallet_manual", title: "E-Wallet" },
  pulsa: { key: "pulsa", title: "Pulsa" },
  topUp: { key: "pulsa", title: "Pulsa" },
  crypto: { key: "crypto", title: "Crypto" },
};
const channels = Object.keys(manual) as DepositChannel[];

type Automatic = { title: TextKey; kind: GatewayKind };
const automatic: Record<string, Automatic> = {
  "payment_gateways-bank": { title: "bankPaymentService", kind: "bank" },
  "payment_gateways-ewallet": { title: "e-WalletPaymentService", kind: "ewallet" },
  "payment_gateways-qris": { title: "qris", kind: "qris" },
  "payment_gateways-crypto": { title: "Crypto", kind: "crypto" },
} satisfies Record<`payment_gateways-${GatewayKind}`, Automatic>;

/** The ways that the site offers, in its order. Those that lead nowhere are left out. */
export const depositCards = (info: DepositInfo, gatewaysShown: boolean): DepositCard[] =>
  info.methods.flatMap((key): DepositCard[] => {
    const groups = channels
      .filter((channel) => manual[channel].key === key && info.accounts[channel].length > 0)
      .map((channel) => ({ channel, accounts: info.accounts[channel] }));
    if (groups[0]) return [{ key, title: manual[groups[0].channel].title, groups }];
    const byGateway = gatewaysShown ? automatic[key] : undefined;
    if (!byGateway) return [];
    const gateways = info.gateways[byGateway.kind];
    return gateways.length > 0 ? [{ key, title: byGateway.title, gateways }] : [];
  });

/** The back office's numbers for what gateways take. */
export const gatewayMethods: Record<GatewayKind, number> = { bank: 5, ewallet: 7, crypto: 8, qris: 9 };

export const gatewayMethod = ({ method }: Pick<Gateway, "method">) =>
  gatewayMethods[method as GatewayKind] ?? gatewayMethods.bank;
