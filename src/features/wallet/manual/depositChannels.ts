import type { TextKey } from "~/core/texts/texts";
import type { DepositChannel } from "~/money/siteAccount";

/** What sets the ways to pay by hand apart from each other. */
type Channel = {
  name: TextKey;
  /** The back office's number for it. */
  method: number;
  /** Pulsa comes in two kinds. */
  type?: string;
  /** The player names the account that he pays from. */
  fromAccount?: boolean;
  /** Nobody finds the payment without its number. */
  referenceNeeded?: boolean;
  holder?: TextKey;
  number: TextKey;
  /** Folder of the accounts' QR pictures. */
  pictures: string;
};

export const depositChannels: Record<DepositChannel, Channel> = {
  bank: {
    name: "Bank",
    method: 5,
    fromAccount: true,
    holder: "bankAccName",
    number: "bankAccNo",
    pictures: "/bank/",
  },
  pulsa: {
    name: "Pulsa",
    method: 6,
    type: "0",
    referenceNeeded: true,
    number: "bankPulsaAccNo",
    pictures: "/bank/",
  },
  ewallet: {
    name: "E-Wallet",
    method: 7,
    referenceNeeded: true,
    holder: "bankAccName",
    number: "bankEWalletAccNo",
    pictures: "/e-wallet/",
  },
  crypto: {
    name: "Crypto",
    method: 8,
    holder: "cryptoAccName",
    number: "walletAddress",
    pictures: "/crypto_currency/",
  },
  topUp: {
    name: "Pulsa--TOP UP",
    method: 6,
    type: "1",
    referenceNeeded: true,
    holder: "bankAccName",
    number: "bankAccNo",
    pictures: "/bank/",
  },
};
