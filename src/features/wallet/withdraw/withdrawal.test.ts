/*
 * Covers a withdrawal from the server's data to the request fields. `readWithdrawForm` turns
 * loosely typed records into a form, `withdrawAmountError` checks an amount against the balance
 * and limits, and `buildWithdrawalFields` combines amount, wallet, destination and form. Nothing
 * is sent, because these functions only transform their arguments.
 */
import { expect, test } from "vitest";
import { errorText } from "~/core/fieldRules";
import { buildWithdrawalFields, withdrawAmountError } from "./withdrawal";
import { readWithdrawForm } from "./withdrawForm";

// Limits are inclusive: 50 passes with a minimum and maximum of 50.
test.each([
  [1250, "a balance of 1250.75", { balance: 1250.75 }],
  [50, "a minimum and maximum of 50", { min: 50, max: 50 }],
])("accepts the withdrawal amount %i with %s", (amount, _, known) => {
  expect(withdrawAmountError(amount, known)).toBeUndefined();
});

// Limit errors consist of a text key and the formatted limit, so 10.5 appears as "10.50" and 1050
// as "1,050.00". An empty object means that neither balance nor limits are known, which leaves
// only the check for a missing or zero amount.
test.each([
  ["a missing amount", "ValidWithdrawAmountError", undefined, {}],
  ["the amount 0", "ValidWithdrawAmountError", 0, {}],
  ["an amount above the balance", "WithdrawalAmountMoreThenWallet", 1251, { balance: 1250.75 }],
  ["any amount if the balance is negative", "WithdrawalAmountMoreThenWallet", 1, { balance: -5 }],
  ["an amount below the minimum", "ValidWithdrawAmountError1 10.50", 10, { min: 10.5 }],
  ["an amount above the maximum", "ValidWithdrawAmountError2 1,050.00", 1051, { max: 1050 }],
])("withdrawal of %s: shows the error %j", (_, error, amount, known) => {
  expect(errorText(withdrawAmountError(amount, known))).toBe(error);
});

/**
 * The two accounts differ in `status`, which decides whether an account is kept. The second case
 * below replaces the 0 with `null`, which has to count as closed too.
 */
const account = { provider_name: "BCA", acc_no: "123", id: "a", status: 1 };
const closed = { provider_name: "BNI", acc_no: "456", id: "b", status: 0 };

test.each([
  ["lists", [account, closed], [{ bank_name: "BCA", bank_code: "BCA" }]],
  ["objects", { x: account, y: { ...closed, status: null } }, { x: { bank_name: "BCA", bank_code: "BCA" } }],
  [
    "groups by method",
    { 5: { x: account }, 7: [closed] },
    { 5: { x: { bank_name: "BCA", bank_code: "BCA" } } },
  ],
])("reads accounts and banks that are sent as %s, and leaves out closed accounts", (_, user_banks, banks) => {
  // `fund_methods` is filled but `user_ewallet_add_status` is missing, so `wallets` has to stay
  // undefined. Banks are read because their own status is "1".
  const form = readWithdrawForm({
    user_banks,
    banks,
    user_bank_add_status: "1",
    fund_methods: [{ provider_name: "Dana" }],
  });
  expect(form?.accounts).toEqual([{ id: "a", name: "BCA", number: "123" }]);
  expect(form).toMatchObject({ banks: [{ name: "BCA", code: "BCA" }], wallets: undefined });
});

// A `null` detail falls back to the network's name, and a token without networks keeps its empty
// list. The same token list is ignored when `ext_withdraw` is missing.
test("reads the networks of each token, and none if the site has no crypto gateway", () => {
  const cryptoTokenList = { USDT: [{ Network: "TRC20", Price_Deposit: 0.5, Network_detail: null }], BTC: [] };
  expect(readWithdrawForm({ cryptoTokenList, ext_withdraw: "coin2pay" })?.crypto).toEqual({
    gateway: "coin2pay",
    networks: { USDT: [{ name: "TRC20", detail: "TRC20" }], BTC: [] },
  });
  expect(readWithdrawForm({ cryptoTokenList })?.crypto).toBeUndefined();
});

/**
 * The requests below take the holder's name and the crypto gateway from this form, not from the
 * destination.
 */
const form = readWithdrawForm({ user_full_name: "Budi", ext_withdraw: "coin2pay" });

test.each([
  [
    "an existing account",
    "its ID",
    { to: "existing", accountId: "a" },
    { withdrawType: "existing", user_acc_id: "a", acc_name: "Budi" },
  ],
  [
    "a new account",
    "its type, number, provider and holder",
    { to: "new", kind: "wallet", provider: "Dana", number: "08120000" },
    { withdrawType: "new", acc_type: "7", acc_no: "08120000", new_bank: "Dana", acc_name: "Budi" },
  ],
  [
    "a crypto wallet",
    "its token, network and address",
    { to: "crypto", token: "USDT", network: "TRC20", address: "abc" },
    {
      withdrawType: "coin2pay",
      acc_no: "",
      user_acc_id: "",
      crypto_token: "USDT",
      crypto_network: "TRC20",
      crypto_address: "abc",
    },
  ],
] as const)("the request for a withdrawal to %s contains %s", (_to, _fields, destination, fields) => {
  // `toEqual` also fails on extra fields, so this proves that no field of another destination type
  // gets into the request. `form &&` is needed for the type, as the reader can return undefined.
  expect(form && buildWithdrawalFields(1500, "referral", destination, form)).toEqual({
    amount: "1500",
    wallet_type: "referral",
    ...fields,
  });
});
