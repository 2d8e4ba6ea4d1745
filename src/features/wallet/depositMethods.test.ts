/*
 * Checks which deposit cards come out of a raw back office response, and in what order. Each case
 * overrides a few fields of one shared response, which goes through readDepositInfo and then
 * getDepositCards, and only the card keys are compared.
 */
import { expect, test } from "vitest";
import { readDepositInfo } from "~/money/depositInfo";
import { getDepositCards } from "./depositMethods";

const account = { id: { $oid: "a1" }, bank_name: "X", setting: { id: "a1" } };
/**
 * Three entries of the sequence yield no card: ewallet_manual is switched off despite its account,
 * crypto is on but has no accounts, and unknown matches no card.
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

test.each([
  ["gateways last by default", {}, true, ["pulsa", "bank_manual", "payment_gateways-qris"]],
  [
    "gateways first if the site puts them on top",
    { is_auto_approved_on_top: 1 },
    true,
    ["payment_gateways-qris", "pulsa", "bank_manual"],
  ],
  ["no gateways if the site hides them", { is_auto_approved_on_top: 1 }, false, ["pulsa", "bank_manual"]],
  ["nothing without `sequence`", { sequence: undefined }, true, []],
])("lists deposit methods that have accounts or gateways: %s", (_, more, gatewaysShown, keys) => {
  const info = readDepositInfo({ ...everything, ...more });
  expect(info && getDepositCards(info, gatewaysShown).map(({ key }) => key)).toEqual(keys);
});
