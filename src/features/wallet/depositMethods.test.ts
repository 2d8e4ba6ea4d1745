import { expect, test } from "vitest";
import { readDepositInfo } from "~/money/depositInfo";
import { depositCards } from "./depositMethods";

const account = { id: { $oid: "a1" }, bank_name: "X", setting: { id: "a1" } };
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

test.each([
  ["last", {}, true, ["pulsa", "bank_manual", "payment_gateways-qris"]],
  ["first", { is_auto_approved_on_top: 1 }, true, ["payment_gateways-qris", "pulsa", "bank_manual"]],
  ["hidden by the site", { is_auto_approved_on_top: 1 }, false, ["pulsa", "bank_manual"]],
  ["without an order", { sequence: undefined }, true, []],
])("cards that lead somewhere, gateways %s", (_, more, gatewaysShown, keys) => {
  const info = readDepositInfo({ ...everything, ...more });
  expect(info && depositCards(info, gatewaysShown).map(({ key }) => key)).toEqual(keys);
});
