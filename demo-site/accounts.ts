import { type Bonus, createExampleBonuses } from "./bonuses.ts";
import { createEmptyInbox, createExampleInbox, type Inbox } from "./exampleInbox.ts";
import { examplePromotion, type RunningPromotion } from "./promotions.ts";
import type { Application } from "./referralApplication.ts";

/** Most games use the main wallet, some have a separate wallet. Referral commission also has its own wallet. */
export type Wallet = "main" | "referral" | "zud" | "idn" | "cmd";

/** Bank account or e-wallet to which a player's withdrawals are paid. */
export type ReceivingAccount = {
  id: string;
  /** Number used in requests: 5 for a bank, 7 for an e-wallet. */
  method: "5" | "7";
  /** Name of the bank or e-wallet. */
  provider: string;
  holder: string;
  number: string;
  /** The site refuses withdrawals to this account. */
  isClosed?: boolean;
};

/** A player's account at the site. */
export type Account = {
  id: string;
  userName: string;
  password: string;
  firstName: string;
  email: string;
  mobile: string;
  /** Other players can enter this code when they register. */
  referralCode: string;
  /** Referrers invite other players and earn commission in the referral wallet. */
  isReferrer: boolean;
  application?: Application;
  memberLevel: string;
  levelReachedAt: number;
  /** Total amounts of the deposits and stakes, which determine the member level. */
  deposited: number;
  staked: number;
  /** Promotion that was started by a deposit. */
  promotion?: RunningPromotion;
  /** Bonuses from bonus codes, newest first. */
  bonuses: Bonus[];
  createdAt: string;
  wallets: Record<Wallet, number>;
  receivingAccounts: ReceivingAccount[];
  pokerPassword?: string;
  /** The player can't open the lobbies of game providers. */
  areProvidersBlocked?: boolean;
  emailSubscription: boolean;
  /** The login asks for the PIN. Players without a PIN have to set one. */
  isPinEnabled: boolean;
  pin?: string;
  /** The player can't enable or disable the PIN and the e-mail subscription. */
  hasLockedSettings?: boolean;
  twoFactor: boolean;
  /** Details that the player has to enter again before using the site. */
  requiredDetails?: ("email" | "mobile" | "userName")[];
  mustChangePassword?: boolean;
  /** The login fails although the password is correct. */
  loginError?: "blocked" | "broken";
  inbox: Inbox;
};

export const createWallets = (mainBalance: number): Account["wallets"] => ({
  main: mainBalance,
  referral: 0,
  zud: 0,
  idn: 0,
  cmd: 0,
});

export const createReceivingAccount = (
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

export const createAccount = (
  number: number,
  userName: string,
  overrides: Partial<Account> = {},
): Account => ({
  id: `64f1c0de${String(number).padStart(16, "0")}`,
  userName,
  password: "demo1234",
  firstName: "Demo Player",
  email: `${userName}@example.com`,
  mobile: String(81200000000 + number),
  referralCode: `REF${String(number).padStart(3, "0")}`,
  isReferrer: false,
  memberLevel: "new",
  levelReachedAt: Date.now(),
  deposited: 0,
  staked: 0,
  bonuses: [],
  createdAt: "2024-03-01T09:30:00.000000Z",
  wallets: createWallets(500_000),
  receivingAccounts: [createReceivingAccount("5", "Ocean Bank", "Demo Player", String(1234567000 + number))],
  emailSubscription: true,
  isPinEnabled: false,
  twoFactor: false,
  inbox: createEmptyInbox(),
  ...overrides,
});

/** Players of a new demo site. `/site/demo` shows them with their descriptions. */
export const testPlayers: [userName: string, description: string, details?: Partial<Account>][] = [
  [
    "demo",
    "no further steps",
    {
      wallets: { ...createWallets(1_250_000.5), zud: 75_000, referral: 125_000.5 },
      isReferrer: true,
      application: { status: "approved" },
      memberLevel: "Gold",
      receivingAccounts: [
        createReceivingAccount("5", "Ocean Bank", "Demo Player", "1234567001"),
        createReceivingAccount("7", "Pocket", "Demo Player", "081200000001"),
        { ...createReceivingAccount("5", "Monsoon Bank", "Demo Player", "1230000456789"), isClosed: true },
      ],
      inbox: createExampleInbox("demo"),
      levelReachedAt: Date.now() - 40 * day,
      deposited: 8_000_000,
      staked: 25_000_000,
      promotion: examplePromotion,
      bonuses: createExampleBonuses(),
    },
  ],
  ["pinsetup", "has to set a PIN (any but 111111)", { isPinEnabled: true }],
  ["pinenter", "PIN 246810", { isPinEnabled: true, pin: "246810", hasLockedSettings: true }],
  ["twofactor", "authenticator code 123456", { twoFactor: true }],
  ["demosite1", "has to choose another user name"],
  ["newpass", "has to change the password", { mustChangePassword: true }],
  [
    "demosite2",
    "has to choose another user name, and then change the password",
    { mustChangePassword: true },
  ],
  [
    "details",
    "has to enter e-mail, mobile number and user name again",
    { requiredDetails: ["email", "mobile", "userName"] },
  ],
  ["barred", "isn't allowed to open the lobbies of game providers", { areProvidersBlocked: true }],
  ["blocked", "can't log in", { loginError: "blocked" }],
  ["broken", "causes a server error", { loginError: "broken" }],
  [
    "fresh",
    "has no bank account, phone number or full name",
    { firstName: "", mobile: "", wallets: createWallets(0), receivingAccounts: [] },
  ],
  ["partner", "is a referrer without having applied", { isReferrer: true }],
];

export const createTestAccounts = (): Account[] =>
  testPlayers.map(([userName, , overrides], index) =>
    createAccount(index + 1, userName, structuredClone(overrides)),
  );

export const findAccount = (accounts: Account[], userName: string): Account | undefined =>
  accounts.find((account) => account.userName.toLowerCase() === userName.toLowerCase());

/** Removes leading zeros, because players may enter a number with or without the zero: "0812…" or "812…". */
export const normalizeMobile = (mobile: string) => mobile.replace(/^0+/, "");
