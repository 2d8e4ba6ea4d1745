import type { TextKey } from "~/core/texts/texts";
import type { DepositInfo, Gateway, GatewayKind } from "~/money/depositInfo";
import type { AccountOption, DepositChannel } from "~/money/siteAccount";

/** One way to pay in: to an account of the site, or through companies that confirm the money themselves. */
export type DepositCard = { key: string; title: TextKey } & (
  | { groups: { channel: DepositChannel; accounts: AccountOption[] }[] }
  | { gateways: Gateway[] }
);

const manual: Record<string, { title: TextKey; channels: DepositChannel[] }> = {
  bank_manual: { title: "bankTransferConfirmation", channels: ["bank"] },
  ewallet_manual: { title: "E-Wallet", channels: ["ewallet"] },
  pulsa: { title: "Pulsa", channels: ["pulsa", "topUp"] },
  crypto: { title: "Crypto", channels: ["crypto"] },
};

const automatic: Record<string, { title: TextKey; kind: GatewayKind }> = {
  "payment_gateways-bank": { title: "bankPaymentService", kind: "bank" },
  "payment_gateways-ewallet": { title: "e-WalletPaymentService", kind: "ewallet" },
  "payment_gateways-qris": { title: "qris", kind: "qris" },
  "payment_gateways-crypto": { title: "Crypto", kind: "crypto" },
};

/** The ways that the site offers, in its order. Those that lead nowhere are left out. */
export const depositCards = (info: DepositInfo, gatewaysShown: boolean): DepositCard[] =>
  info.methods.flatMap((key): DepositCard[] => {
    const byHand = manual[key];
    const groups = byHand?.channels
      .map((channel) => ({ channel, accounts: info.accounts[channel] }))
      .filter(({ accounts }) => accounts.length > 0);
    if (byHand && groups?.length) return [{ key, title: byHand.title, groups }];
    const byGateway = gatewaysShown ? automatic[key] : undefined;
    if (!byGateway) return [];
    const gateways = info.gateways[byGateway.kind];
    return gateways.length > 0 ? [{ key, title: byGateway.title, gateways }] : [];
  });

/** The back office's numbers for what gateways take. */
export const gatewayMethods = { bank: 5, ewallet: 7, crypto: 8, qris: 9 };

export const gatewayMethod = ({ method }: Pick<Gateway, "method">) =>
  gatewayMethods[method as GatewayKind] ?? gatewayMethods.bank;
