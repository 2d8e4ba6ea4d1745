import { expect, test } from "vitest";
import type { DepositChannel } from "~/money/siteAccount";
import {
  buildDepositFields,
  cleanRefusal,
  type DepositOrder,
  depositAmountError,
  referenceError,
  referenceWarning,
} from "./depositOrder";

test.each([
  [undefined, { min: 5, max: 9 }, "ValidDepositAmountError"],
  [0, {}, "ValidDepositAmountError"],
  [4, { min: 5, max: 9 }, "DepositAmountLowError"],
  [5, { min: 5, max: 9 }, undefined],
  [9, { min: 5, max: 9 }, undefined],
  [10, { min: 5, max: 9 }, "DepositAmountMaxError"],
  [1, {}, undefined],
])("validates the amount %j with the limits %j: %s", (amount, limits, error) => {
  expect(depositAmountError(amount, limits)).toBe(error);
});

test.each([
  ["", "bank", undefined, undefined],
  ["AB12", "bank", undefined, "referrenceValidation"],
  ["", "ewallet", "Please enter reference number", undefined],
  ["AB12", "pulsa", "referrenceValidation", "referrenceValidation"],
  ["AB-12/9", "topUp", undefined, undefined],
  ["AB12_9", "ewallet", undefined, "referrenceValidation1"],
] as const)("reference %j of a %s deposit: error %s, warning %s", (reference, channel, error, warning) => {
  expect(referenceError(reference, channel)).toBe(error);
  expect(referenceWarning(reference)).toBe(warning);
});

const order = (channel: DepositChannel, more: Partial<DepositOrder> = {}): DepositOrder => ({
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
] as const)("request fields of a %s deposit with %j", (channel, more, fields) => {
  expect(buildDepositFields(order(channel, more))).toEqual({ ...commonFields, ...fields });
});

test("sends a receipt as image/png, the only type that the back office accepts", () => {
  const { receipt } = buildDepositFields(
    order("bank", { receipt: new File(["x"], "slip.jpg", { type: "image/jpeg" }) }),
  );
  expect(receipt).toMatchObject({ name: "slip.jpg", type: "image/png" });
});

test("removes the text around a known message of the site", () => {
  const known = "Deposit anda belum selesai, Harap tunggu atau kirim lagi setelah 5 menit.";
  expect(cleanRefusal(`#12: ${known} (x)`)).toBe(known);
  expect(cleanRefusal("Closed")).toBe("Closed");
});
