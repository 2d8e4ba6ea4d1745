import { type Bonus, bonusesAtStart } from "./bonuses.ts";
import { emptyInbox, type Inbox, inboxAtStart } from "./inboxAtStart.ts";
import { promotionAtStart, type RunningPromotion } from "./promotions.ts";
import type { Application } from "./referralApplication.ts";

/** Most games play from the main wallet, a few from one of their own. What friends bring in is kept apart. */
export type Wallet = "main" | "referral" | "zud" | "idn" | "cmd";

/** Where a player's money goes when he takes it out. */
export type ReceivingAccount = {
  id: string;
  /** As in the requests: 5 a bank, 7 an e-wallet. */
  method: "5" | "7";
  /** Name of the bank or e-wallet. */
  provider: string;
  holder: string;
  number: string;
  /** The site no longer pays out to it. */
  closed?: boolean;
};

/** One player of the site, with all that he can change. */
export type Account = {
  id: string;
  userName: string;
  password: string;
  firstName: string;
  email: string;
  mobile: string;
  /** Others register with it. */
  referralCode: string;
  /** He may win members, and has a wallet for what they bring. */
  referrer: boolean;
  application?: Application;
  memberLevel: string;
  levelSince: number;
  /** All that he has brought in and played for. */
  deposited: number;
  staked: number;
  /** The one that came with a deposit. */
  promotion?: RunningPromotion;
  /** Those from a code, newest first. */
  bonuses: Bonus[];
  createdAt: string;
  wallets: Record<Wallet, number>;
  receivingAccounts: ReceivingAccount[];
  pokerPassword?: string;
  /** The providers' doors are shut for him. */
  providersClosed?: boolean;
  emailSubscription: boolean;
  /** Asked for after the password; until there is a PIN, for setting one. */
  secondPin: boolean;
  pin?: string;
  /** May not do without his PIN. */
  keepsPin?: boolean;
  twoFactor: boolean;
  /** What he must give anew before he may go on. */
  mustGive?: ("email" | "mobile" | "userName")[];
  mustChangePassword?: boolean;
  /** The password is right, and yet the door stays shut. */
  refusal?: "blocked" | "broken";
  inbox: Inbox;
};

export const walletsWith = (main: number): Account["wallets"] => ({
  main,
  referral: 0,
  zud: 0,
  idn: 0,
  cmd: 0,
});

export const receivingAccount = (
  method: ReceivingAccount["method"],
  provider: string,
  holder: string,
  number: string,
): ReceivingAccount => ({
  id: `64f1acc0${number.slice(-16).padStart(16, "0")}`,
  method,
  provider,
  holder,
  number,
});
const day = 24 * 60 * 60 * 1000;

export const newAccount = (number: number, userName: string, more: Partial<Account> = {}): Account => ({
  id: `64f1c0de${String(number).padStart(16, "0")}`,
  userName,
  password: "demo1234",
  firstName: "Demo Player",
  email: `${userName}@example.com`,
  mobile: String(81200000000 + number),
  referralCode: `REF${String(number).padStart(3, "0")}`,
  referrer: false,
  memberLevel: "new",
  levelSince: Date.now(),
  deposited: 0,
  staked: 0,
  bonuses: [],
  createdAt: "2024-03-01T09:30:00.000000Z",
  wallets: walletsWith(500_000),
  receivingAccounts: [receivingAccount("5", "Ocean Bank", "Demo Player", String(1234567000 + number))],
  emailSubscription: true,
  secondPin: false,
  twoFactor: false,
  inbox: emptyInbox(),
  ...more,
});

/** The players that a fresh site knows, with what their login is there to show. */
export const testPlayers: [userName: string, shows: string, more?: Partial<Account>][] = [
  [
    "demo",
    "straight in",
    {
      wallets: { ...walletsWith(1_250_000.5), zud: 75_000, referral: 125.5 },
      referrer: true,
      application: { status: "approved" },
      memberLevel: "Gold",
      receivingAccounts: [
        receivingAccount("5", "Ocean Bank", "Demo Player", "1234567001"),
        receivingAccount("7", "Pocket", "Demo Player", "081200000001"),
        { ...receivingAccount("5", "Monsoon Bank", "Demo Player", "1230000456789"), closed: true },
      ],
      inbox: inboxAtStart("demo"),
      levelSince: Date.now() - 40 * day,
      deposited: 8_000_000,
      staked: 25_000_000,
      promotion: promotionAtStart,
      bonuses: bonusesAtStart(),
    },
  ],
  ["pinsetup", "has to set a PIN (any but 111111)", { secondPin: true }],
  ["pinenter", "PIN 246810", { secondPin: true, pin: "246810", keepsPin: true }],
  ["twofactor", "authenticator code 123456", { twoFactor: true }],
  ["demosite1", "has to take another user name"],
  ["newpass", "has to change the password", { mustChangePassword: true }],
  ["demosite2", "both, the user name first", { mustChangePassword: true }],
  ["details", "has to give e-mail, mobile and user name anew", { mustGive: ["email", "mobile", "userName"] }],
  ["barred", "may not open the providers' games", { providersClosed: true }],
  ["blocked", "is not let in", { refusal: "blocked" }],
  ["broken", "breaks the server", { refusal: "broken" }],
  [
    "fresh",
    "has given nothing yet: no bank account, phone number or full name",
    { firstName: "", mobile: "", wallets: walletsWith(0), receivingAccounts: [] },
  ],
  ["partner", "was made a referrer by the site, without an application", { referrer: true }],
];

export const accountsAtStart = (): Account[] =>
  testPlayers.map(([userName, , more], index) => newAccount(index + 1, userName, structuredClone(more)));

export const findAccount = (accounts: Account[], userName: string): Account | undefined =>
  accounts.find((account) => account.userName.toLowerCase() === userName.toLowerCase());

/** Numbers are written with and without the zero that stands for the country. */
export const plainMobile = (mobile: string) => mobile.replace(/^0+/, "");
