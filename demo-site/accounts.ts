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
  createdAt: string;
  balance: number;
};

const player = (number: number, userName: string, more: Partial<Account> = {}): Account => ({
  id: `64f1c0de${String(number).padStart(16, "0")}`,
  userName,
  password: "demo1234",
  firstName: "Demo Player",
  email: `${userName}@example.com`,
  mobile: String(81200000000 + number),
  referralCode: `REF${String(number).padStart(3, "0")}`,
  createdAt: "2024-03-01T09:30:00.000000Z",
  balance: 500_000,
  ...more,
});

/** The players that a fresh site knows. */
export const accountsAtStart = (): Account[] => [player(1, "demo", { balance: 1_250_000.5 })];

const same = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();

export const findAccount = (accounts: Account[], userName: string): Account | undefined =>
  accounts.find((account) => same(account.userName, userName));
