/*
 * Checks the pure functions that validate a manual deposit and turn it into request fields. Tables
 * feed amounts and reference numbers to the validators, where `undefined` means accepted and a
 * text key names the error or warning. The request tests build a complete order with
 * `createOrder`, pass it to `buildDepositFields` and compare the result with `commonFields` plus
 * what the channel adds. Nothing is rendered or sent.
 */
import { expect, test } from "vitest";
import type { DepositChannel } from "~/money/siteAccount";
import {
  buildDepositFields,
  type DepositOrder,
  depositAmountError,
  extractKnownRefusal,
  referenceError,
  referenceWarning,
} from "./depositOrder";

test.each([
  [5, "the limits 5 to 9", { min: 5, max: 9 }],
  [9, "the limits 5 to 9", { min: 5, max: 9 }],
  [1, "no limits", {}],
])("accepts the deposit amount %i with %s", (amount, _, limits) => {
  expect(depositAmountError(amount, limits)).toBeUndefined();
});

// The amount 0 without limits would pass both range comparisons, since `min` defaults to 0. It is
// refused because the check for an empty amount comes first.
test.each([
  ["a missing deposit amount", "ValidDepositAmountError", undefined, { min: 5, max: 9 }],
  ["the deposit amount 0", "ValidDepositAmountError", 0, {}],
  ["a deposit amount below the minimum", "DepositAmountLowError", 4, { min: 5, max: 9 }],
  ["a deposit amount above the maximum", "DepositAmountMaxError", 10, { min: 5, max: 9 }],
])("refuses %s with the error %j", (_, error, amount, limits) => {
  expect(depositAmountError(amount, limits)).toBe(error);
});

// The minimum is 5 characters, so "AB12" with 4 is short: a bank deposit, which needs no
// reference, only warns, while "pulsa" refuses it. "AB12_9" is long enough and gets its warning
// from the underscore alone.
test.each([
  ["", "is accepted", "bank", undefined, undefined],
  ["AB12", "is accepted with a warning", "bank", undefined, "referrenceValidation"],
  ["", "is refused as missing", "ewallet", "Please enter reference number", undefined],
  ["AB12", "is refused as too short", "pulsa", "referrenceValidation", "referrenceValidation"],
  ["AB-12/9", "is accepted", "topUp", undefined, undefined],
  ["AB12_9", "is accepted with a warning", "ewallet", undefined, "referrenceValidation1"],
] as const)("the reference number %j %s in the channel %j", (reference, _, channel, error, warning) => {
  expect(referenceError(reference, channel)).toBe(error);
  expect(referenceWarning(reference)).toBe(warning);
});

const createOrder = (channel: DepositChannel, more: Partial<DepositOrder> = {}): DepositOrder => ({
  channel,
  account: { id: "site1" },
  sender: "own1",
  amount: 100_000,
  reference: "",
  token: "T",
  ...more,
});
const commonFields = {
  deposite_amount: "100000",
  bank_name: "site1",
  ref_no: "",
  termcondition: "on",
  deposit_token: "T",
};

// "0" as a deposit type has to be a string. The field is added only if the type is truthy, so a
// number 0 would drop it.
test.each([
  ["bank", "the player's account", {}, { bank_user_id: "own1", deposite_method: "5" }],
  ["ewallet", "no account of the player", {}, { bank_user_id: "0", deposite_method: "7" }],
  ["pulsa", "the deposit type 0", {}, { bank_user_id: "0", deposite_method: "6", deposit_type: "0" }],
  ["topUp", "the deposit type 1", {}, { bank_user_id: "0", deposite_method: "6", deposit_type: "1" }],
  ["crypto", "no account of the player", {}, { bank_user_id: "0", deposite_method: "8" }],
  [
    "bank",
    "the ID of the promotion",
    { promotion: { id: "p1", code: "C", title: "", afterTurnover: false } },
    { bank_user_id: "own1", deposite_method: "5", promo_event: "p1" },
  ],
  [
    "bank",
    "the code of a promotion without an ID",
    { promotion: { code: "C", title: "", afterTurnover: false } },
    { bank_user_id: "own1", deposite_method: "5", promo_event: "C" },
  ],
] as const)("a deposit request for the channel %j contains %s", (channel, _, more, fields) => {
  // Each order has the sender "own1", so a `bank_user_id` of "0" comes from the channel, not from
  // a missing sender. `toEqual` also fails if a channel adds a field with a value that isn't
  // listed.
  expect(buildDepositFields(createOrder(channel, more))).toEqual({ ...commonFields, ...fields });
});

test("sends a receipt as image/png, the only type that the back office accepts", () => {
  const { receipt } = buildDepositFields(
    createOrder("bank", { receipt: new File(["x"], "slip.jpg", { type: "image/jpeg" }) }),
  );
  // Only the declared type changes. The new file wraps the same bytes and keeps its name, so
  // "slip.jpg" is still JPEG data.
  expect(receipt).toMatchObject({ name: "slip.jpg", type: "image/png" });
});

test("a known refusal is shown without the text around it, and other refusals unchanged", () => {
  const known = "Deposit anda belum selesai, Harap tunggu atau kirim lagi setelah 5 menit.";
  expect(extractKnownRefusal(`#12: ${known} (x)`)).toBe(known);
  expect(extractKnownRefusal("Closed")).toBe("Closed");
});
