/*
 * Checks the rules of the deposit forms as plain functions, without rendering anything. The cases
 * follow a deposit from the choice of a card through the checks of amount and reference to the
 * fields that are sent, and also cover how responses for accounts and refusals are read. Expected
 * values are the exact text keys and field values, so a renamed key fails here.
 */
import { expect, test } from "vitest";
import { type DepositChannel, readDepositInfo } from "~/money/depositInfo";
import {
  type DepositOrder,
  depositAmountFault,
  depositFields,
  referenceDoubt,
  referenceFault,
  refusalText,
} from "./manual/depositOrder";
import { readAccountDetails, readManualForm } from "./manual/depositRequests";
import { depositCards } from "./waysToPay";

const account = { id: { $oid: "a1" }, bank_name: "X", setting: { id: "a1" } };
/**
 * The lists and their switches disagree on purpose: ewallet has an account but is off, crypto is
 * on but empty. Neither may produce a card.
 */
const everything = {
  sequence: { pulsa: 1, bank_manual: 2, ewallet_manual: 3, crypto: 4, unknown: 5 },
  site_bank_list: [account],
  has_pulsa: true,
  pulsa_fundmethod_list_group: [[], [account]],
  has_ewallet: false,
  ewallet_fundmethod_list: [account],
  has_crypto: true,
  crypto_fundmethod_list: [],
  gateways_lists: { qris: [{ gateway: "jmpay" }], bank: [] },
};

// Without a sequence there are no cards at all, not even for the gateways that are offered.
test.each([
  ["last", {}, true, ["pulsa", "bank_manual", "payment_gateways-qris"]],
  ["first", { is_auto_approved_on_top: 1 }, true, ["payment_gateways-qris", "pulsa", "bank_manual"]],
  ["hidden by the site", { is_auto_approved_on_top: 1 }, false, ["pulsa", "bank_manual"]],
  ["without an order", { sequence: undefined }, true, []],
])("cards that lead somewhere, gateways %s", (_, more, gatewaysShown, keys) => {
  const info = readDepositInfo({ ...everything, ...more });
  expect(info && depositCards(info, gatewaysShown).map(({ key }) => key)).toEqual(keys);
});

// Both limits are inclusive: with 5 to 9, the amounts 5 and 9 pass while 4 and 10 fail. A missing
// amount and 0 are invalid even where no limits are set, and a missing limit isn't checked.
test.each([
  [undefined, { min: 5, max: 9 }, "ValidDepositAmountError"],
  [0, {}, "ValidDepositAmountError"],
  [4, { min: 5, max: 9 }, "DepositAmountLowError"],
  [5, { min: 5, max: 9 }, undefined],
  [9, { min: 5, max: 9 }, undefined],
  [10, { min: 5, max: 9 }, "DepositAmountMaxError"],
  [1, {}, undefined],
])("amount %j within %j: %s", (amount, limits, fault) => {
  expect(depositAmountFault(amount, limits)).toBe(fault);
});

// A fault depends on the channel, a doubt only on the text. AB12 raises the same doubt for bank
// and pulsa, but is a fault only for pulsa. An empty reference is a fault for ewallet, yet never a
// doubt.
test.each([
  ["", "bank", undefined, undefined],
  ["AB12", "bank", undefined, "referrenceValidation"],
  ["", "ewallet", "Please enter reference number", undefined],
  ["AB12", "pulsa", "referrenceValidation", "referrenceValidation"],
  ["AB-12/9", "topUp", undefined, undefined],
  ["AB12_9", "ewallet", undefined, "referrenceValidation1"],
] as const)("reference %j of a %s deposit", (reference, channel, fault, doubt) => {
  expect(referenceFault(reference, channel)).toBe(fault);
  expect(referenceDoubt(reference)).toBe(doubt);
});

/**
 * The sender is set for every channel, so the cases below also prove that channels other than bank
 * don't send it.
 */
const order = (channel: DepositChannel, more: Partial<DepositOrder> = {}): DepositOrder => ({
  channel,
  account: { id: "site1" },
  sender: "own1",
  amount: 100_000,
  reference: "",
  token: "T",
  ...more,
});
/**
 * Fields that every channel sends with the same values. The amount goes out as plain digits,
 * without separators.
 */
const always = {
  deposite_amount: "100000",
  bank_name: "site1",
  ref_no: "",
  termcondition: "on",
  deposit_token: "T",
};

// The two kinds of pulsa share method 6 and differ only in deposit_type. A promotion is sent by
// its id, or by its code if it has no id.
test.each([
  ["bank", {}, { bank_user_id: "own1", deposite_method: "5" }],
  ["ewallet", {}, { bank_user_id: "0", deposite_method: "7" }],
  ["pulsa", {}, { bank_user_id: "0", deposite_method: "6", deposit_type: "0" }],
  ["topUp", {}, { bank_user_id: "0", deposite_method: "6", deposit_type: "1" }],
  ["crypto", {}, { bank_user_id: "0", deposite_method: "8" }],
  [
    "bank",
    { promotion: { id: "p1", code: "C", title: "", afterTurnover: false } },
    { bank_user_id: "own1", deposite_method: "5", promo_event: "p1" },
  ],
  [
    "bank",
    { promotion: { code: "C", title: "", afterTurnover: false } },
    { bank_user_id: "own1", deposite_method: "5", promo_event: "C" },
  ],
] as const)("what a %s deposit sends, with %j", (channel, more, fields) => {
  expect(depositFields(order(channel, more))).toEqual({ ...always, ...fields });
});

test("a receipt goes along under the one type that the site takes", () => {
  // The file goes in as image/jpeg and comes out as image/png, with its name unchanged.
  const { receipt } = depositFields(
    order("bank", { receipt: new File(["x"], "slip.jpg", { type: "image/jpeg" }) }),
  );
  expect(receipt).toMatchObject({ name: "slip.jpg", type: "image/png" });
});

test("the player's accounts, by their plain ids; those of no kind are left out", () => {
  // Ids come wrapped in $oid or plain, and methods as numbers or strings; both forms have to be
  // read. Method 0 and a missing method drop the account.
  const userBanks = [
    { _id: { $oid: "u1" }, method: 5, provider_name: "BCA", acc_no: 123 },
    { _id: "u2", method: "7", provider_name: "Pocket" },
    { _id: "u3", method: 0 },
    { _id: "u4" },
  ];
  const form = readManualForm({ userBanks, is_allow_add_fundacc: true, "user_promo_exists ": true });
  expect(form?.senders).toEqual([
    { id: "u1", name: "BCA", number: "123" },
    { id: "u2", name: "Pocket", number: undefined },
  ]);
  // The promotion flag is read from the key with the trailing space. Permission for promotions is
  // absent from the response and counts as false.
  expect(form).toMatchObject({ mayAddAccount: false, promotionRunning: true, promotionsAllowed: false });
});

const listed = { id: "a1", name: "BCA", number: "TQn9full", holderShown: true, holderMasked: true };

// A masked number that fits the listed one, such as TQn9****ll for TQn9full, keeps the full number
// and its picture. If it doesn't fit, the number comes from o_acc_no and the old picture is
// dropped.
test.each([
  [{ acc_no: "TQn9full" }, { id: "a1", name: "BCA", number: "TQn9full", qrImage: "old.png" }],
  [{ acc_no: "TQn9full", account_image: "new.png" }, { qrImage: "new.png" }],
  // The picture of the old number would lead there.
  [
    { acc_no: "TXyzfull", id: { $oid: "a2" } },
    { id: "a2", number: "TXyzfull", qrImage: undefined },
  ],
  [{ acc_no: "TQn9****ll" }, { number: "TQn9full", qrImage: "old.png" }],
  [
    { acc_no: "TXyz****ll", o_acc_no: "TXyzfull" },
    { number: "TXyzfull", qrImage: undefined },
  ],
])("details %j", (setting, expected) => {
  const reply = { data: { type: 5, detailsArray: { setting } } };
  expect(readAccountDetails(reply, { ...listed, qrImage: "old.png" })).toMatchObject(expected);
});

// The type decides which of the two names counts, and may be a string. The empty setting has no
// id, so the listed id a1 stays.
test.each([
  ["5", "B"],
  ["7", "P"],
])("details of type %s name the account %s", (type, name) => {
  const detailsArray = { bank_name: "B", provider_name: "P", setting: {} };
  expect(readAccountDetails({ data: { type, detailsArray } }, listed)).toMatchObject({ id: "a1", name });
});

test("one message of the site is known also where other words stand around it", () => {
  const known = "Deposit anda belum selesai, Harap tunggu atau kirim lagi setelah 5 menit.";
  expect(refusalText(`#12: ${known} (x)`)).toBe(known);
  expect(refusalText("Closed")).toBe("Closed");
});
