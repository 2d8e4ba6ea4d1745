/*
 * Checks how a raw deposit response becomes a `DepositInfo` and how account labels are built.
 * Nearly every test passes a small hand-written response to `readDepositInfo` and compares only
 * the fields it is about, so the reader has to cope with all the other fields being absent. The
 * tables also mix strings, numbers and booleans for the same kind of field, because the reader
 * accepts each form. The label functions take plain values and are tested separately in the last
 * table.
 */
import { expect, test } from "vitest";
import { formatRegisteredAccount, formatSenderAccount, formatSiteAccount } from "./accountLabel";
import { readDepositInfo } from "./depositInfo";

/**
 * The values are strings on purpose: the dot in "100.000" separates thousands, so `min` becomes
 * 100000, and `status` becomes the number 2. The id is wrapped in `$oid` here, while later tests
 * use a plain string. The fee test reuses this object.
 */
const setting = { id: { $oid: "a1" }, acc_name: "BUDI", acc_no: "0123", min_deposit: "100.000", status: "2" };
const bank = { bank_name: "BCA", bank_image: "bca", setting };

// Entries that give no account are dropped without an error: "?" and null aren't objects, and the
// entry without `setting` has no id, so `readSiteBank` returns `undefined` for it. The keys of an
// object, such as "x", are ignored.
test.each([
  ["a list", [bank, "?", { bank_name: "no account" }]],
  ["an object", { x: bank, y: null }],
])("reads the site's bank accounts from %s", (_, site_bank_list) => {
  expect(readDepositInfo({ site_bank_list })?.accounts.bank).toEqual([
    expect.objectContaining({
      id: "a1",
      name: "BCA",
      logo: "bca",
      holder: "BUDI",
      number: "0123",
      min: 100_000,
      status: 2,
    }),
  ]);
});

test("reads the full number and QR image of e-wallets, and no accounts of disabled channels", () => {
  // Has both number fields, to show who reads which: `readWallet` prefers `o_acc_no` and gives
  // "0812", while top-up accounts go through `readFundMethod`, which ignores that field and keeps
  // "masked".
  const wallet = { id: "w1", bank_name: "Pocket", acc_no: "masked", o_acc_no: "0812", is_show_acc_name: 0 };
  // The crypto list is filled, so only `has_crypto: false` can empty it. In the pulsa group the
  // position counts: the first entry is `pulsa`, here null, and the second is `topUp`. Of the two
  // images for method 7 the later one wins, because `findLast` searches from the end; the image
  // for method 8 belongs to crypto.
  const data = {
    has_ewallet: "1",
    ewallet_fundmethod_list: { 0: wallet },
    has_crypto: false,
    crypto_fundmethod_list: [wallet],
    has_pulsa: true,
    pulsa_fundmethod_list_group: [null, { a: wallet }],
    newFundMethodList: [
      { provider_name: "Pocket", method: 7, setting: { account_image: "old.png" } },
      { provider_name: "Pocket", method: 7, setting: { account_image: "qr.png" } },
      { provider_name: "Pocket", method: 8, setting: { account_image: "crypto.png" } },
    ],
  };
  expect(readDepositInfo(data)?.accounts).toMatchObject({
    ewallet: [{ number: "0812", qrImage: "qr.png", holderShown: false, holderMasked: true }],
    crypto: [],
    pulsa: [],
    topUp: [{ id: "w1", number: "masked" }],
  });
});

// Depends on the order in `readSiteWallets`: duplicates are removed by id before names are
// counted. Listing `tron` twice leaves one "USDT", so the image is used; `tron` and `ether` leave
// two, so neither gets it. Names are compared without the network, which is appended only in the
// result.
test("a QR image is ignored if two different wallets have its name, but used if one wallet is listed twice", () => {
  const [tron, ether] = [
    { id: "w1", bank_name: "USDT", network: "TRC20" },
    { id: "w2", bank_name: "USDT", network: "ERC20" },
  ];
  // The image has no `acc_no`, so `hasSameNumber` falls back to the wallet's own number and the
  // name alone decides. The method is the string "8" here and the number 8 elsewhere; both match.
  const createResponse = (wallets: object[]) => ({
    has_crypto: true,
    crypto_fundmethod_list: wallets,
    newFundMethodList: [{ provider_name: "USDT", method: "8", setting: { account_image: "qr.png" } }],
  });
  const readCryptoWallets = (...wallets: object[]) =>
    readDepositInfo(createResponse(wallets))?.accounts.crypto;
  expect(readCryptoWallets(tron, ether)).toMatchObject([
    { name: "USDT (TRC20)", qrImage: undefined },
    { name: "USDT (ERC20)", qrImage: undefined },
  ]);
  expect(readCryptoWallets(tron, tron)).toMatchObject([{ name: "USDT (TRC20)", qrImage: "qr.png" }]);
});

test("a crypto wallet doesn't get the QR image of another wallet with the same name", () => {
  // The file name contains the number, so the expected value shows which entry was chosen.
  const createQrImage = (acc_no: string) => ({
    provider_name: "USDT",
    method: 8,
    setting: { acc_no, account_image: `${acc_no}.png` },
  });
  const readCryptoWallets = (...newFundMethodList: object[]) => {
    const crypto_fundmethod_list = [{ id: "w1", bank_name: "USDT", o_acc_no: "TQn9full" }];
    return readDepositInfo({ has_crypto: true, crypto_fundmethod_list, newFundMethodList })?.accounts.crypto;
  };
  // The entry of the other wallet comes last, so `findLast` would choose it by name alone. The
  // number check skips it and accepts "TQn9****ll", whose visible characters fit "TQn9full".
  expect(readCryptoWallets(createQrImage("TQn9****ll"), createQrImage("0x52full"))).toMatchObject([
    { qrImage: "TQn9****ll.png" },
  ]);
  // The name is unique among the wallets here, so only the differing number prevents a match.
  expect(readCryptoWallets(createQrImage("0x52full"))).toMatchObject([{ qrImage: undefined }]);
});

// An amount in another unit must not become a minimum in the site's currency, so `min` stays
// `undefined` for "10 USDT" and "2.5%", while `rawMin` keeps the text in every case. The first two
// columns serve only the test's title.
test.each([
  ["the minimum 100000", '"Rp 100.000"', "Rp 100.000", 100_000],
  ["no minimum", '"10 USDT"', "10 USDT", undefined],
  ["no minimum", '"2.5%"', "2.5%", undefined],
  ["no minimum", "missing", undefined, undefined],
])("an account has %s if its `min_deposit` is %s", (_min, _value, min_deposit, min) => {
  const account = readDepositInfo({ site_bank_list: [{ setting: { id: "a1", min_deposit } }] })?.accounts
    .bank[0];
  expect(account).toMatchObject({ min, rawMin: min_deposit });
});

// The gateway's own `method` wins over the name of the list, but doesn't move it: "qris" stays
// under `ewallet`.
test('a gateway without a `method` gets the name of its list as its method, such as "ewallet"', () => {
  const gateways_lists = { ewallet: [{ gateway: "a" }, { gateway: "b", method: "qris" }] };
  expect(readDepositInfo({ gateways_lists })?.gateways.ewallet).toMatchObject([
    { method: "ewallet" },
    { method: "qris" },
  ]);
});

test.each([
  ["last", false, ["b", "a", "payment_gateways-qris"]],
  ["first", true, ["payment_gateways-qris", "b", "a"]],
])("lists gateways %s if `is_auto_approved_on_top` is %j", (_, is_auto_approved_on_top, methods) => {
  // The order of the keys counts, not their numbers: "b" with 2 comes before "a" with "1".
  // `colours` is skipped because its value is an object. The empty `qris` list still gives a
  // method, since `readMethods` looks only at the keys of `gateways_lists`.
  const sequence = { b: 2, a: "1", colours: { x: 1 } };
  const data = { sequence, gateways_lists: { qris: [] }, is_auto_approved_on_top };
  expect(readDepositInfo(data)?.methods).toEqual(methods);
});

// Both conditions are needed. The string "0" has to count as false, although it is truthy in
// JavaScript.
test.each([
  [
    "requires",
    "is true and there is a `redirectUrl`",
    { redirectUrl: "/x", is_show_register_bank: true },
    true,
  ],
  ["doesn't require", 'is "0"', { redirectUrl: "/x", is_show_register_bank: "0" }, false],
  ["doesn't require", "is true, but there is no `redirectUrl`", { is_show_register_bank: true }, false],
])("a deposit %s a new account if `is_show_register_bank` %s", (_, __, data, accountMissing) => {
  expect(readDepositInfo(data)).toMatchObject({ accountMissing });
});

// `percent_check` alone selects the field: `percentage` if it is on, otherwise `admin_fee`. There
// is no fallback from one to the other, so a missing percentage gives no fee even though
// `admin_fee` is "3000". The value remains a string, without the percent sign.
test.each([
  [
    'a fee of 1.5 percent if `percent_check` is "1"',
    { percent_check: "1", percentage: 1.5, admin_fee: "3000" },
    { value: "1.5", percent: true },
  ],
  [
    'a fee of 2.5 percent if `percentage` is "2.5%"',
    { percent_check: 1, percentage: "2.5%" },
    { value: "2.5", percent: true },
  ],
  [
    "the fixed fee 3000 if `percent_check` is 0",
    { percent_check: 0, percentage: 1.5, admin_fee: "3000" },
    { value: "3000", percent: false },
  ],
  [
    "no fee if `percent_check` is 1, but `percentage` is missing",
    { percent_check: 1, admin_fee: "3000" },
    undefined,
  ],
  ["no fee if the response contains none", {}, undefined],
])("an account has %s", (_, fee, expected) => {
  // The id from `setting` is essential: without it the account would be dropped, and the cases
  // that expect no fee would pass without testing anything.
  const account = { ...setting, ...fee };
  expect(readDepositInfo({ site_bank_list: [{ setting: account }] })?.accounts.bank[0]?.fee).toEqual(
    expected,
  );
});

// The labels are computed while the table is built, so an exception in a label function stops the
// whole file from being collected instead of failing one case.
test.each([
  [
    "a site account",
    "BCA - BUDI SANTOSO",
    formatSiteAccount({ name: "BCA", holder: "BUDI SANTOSO", holderShown: true, holderMasked: false }),
  ],
  [
    "a site account with a masked holder",
    "BCA - XXXX - XXXX -TOSO",
    formatSiteAccount({ name: "BCA", holder: "BUDI SANTOSO", holderShown: true, holderMasked: true }),
  ],
  [
    "a site account with a short masked holder",
    "BCA - XXXX - XXXX -Jo",
    formatSiteAccount({ name: "BCA", holder: "Jo", holderShown: true, holderMasked: true }),
  ],
  [
    "a site account with a hidden holder",
    "BCA",
    formatSiteAccount({ name: "BCA", holder: "BUDI", holderShown: false, holderMasked: false }),
  ],
  [
    "a site account without a holder",
    "BCA",
    formatSiteAccount({ name: "BCA", holderShown: true, holderMasked: true }),
  ],
  [
    "an account that the player pays from",
    "BCA - XXXX - XXXX -7890",
    formatSenderAccount({ name: "BCA", number: "1234567890" }),
  ],
  [
    "an account that the player withdraws to",
    "BCA (1234567890)",
    formatRegisteredAccount({ name: "BCA", number: "1234567890" }),
  ],
])("the label of %s is %j", (_, expected, label) => {
  expect(label).toBe(expected);
});
