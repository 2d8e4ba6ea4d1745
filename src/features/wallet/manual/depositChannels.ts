import type { TextKey } from "~/core/texts/texts";
import type { DepositChannel } from "~/money/siteAccount";

/** Settings of a channel for manual deposits. */
type Channel = {
  name: TextKey;
  /** Number of the payment method in the back office. */
  method: number;
  /** Distinguishes the two kinds of pulsa (phone credit). */
  type?: string;
  /** The player has to choose the account that they pay from. */
  needsSender?: boolean;
  /** The player has to enter the reference number, because the site's staff can't find the payment without it. */
  referenceRequired?: boolean;
  holder?: TextKey;
  number: TextKey;
  qrFolder: string;
};

export const depositChannels: Record<DepositChannel, Channel> = {
  bank: {
    name: "Bank",
    method: 5,
    needsSender: true,
    holder: "bankAccName",
    number: "bankAccNo",
    qrFolder: "/bank/",
  },
  pulsa: {
    name: "Pulsa",
    method: 6,
    type: "0",
    referenceRequired: true,
    number: "bankPulsaAccNo",
    qrFolder: "/bank/",
  },
  ewallet: {
    name: "E-Wallet",
    method: 7,
    referenceRequired: true,
    holder: "bankAccName",
    number: "bankEWalletAccNo",
    qrFolder: "/e-wallet/",
  },
  crypto: {
    name: "Crypto",
    method: 8,
    holder: "cryptoAccName",
    number: "walletAddress",
    qrFolder: "/crypto_currency/",
  },
  topUp: {
    name: "Pulsa--TOP UP",
    method: 6,
    type: "1",
    referenceRequired: true,
    holder: "bankAccName",
    number: "bankAccNo",
    qrFolder: "/bank/",
  },
};
