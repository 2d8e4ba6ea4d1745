/*
 * Checks how loosely typed responses become the records that the deposit form uses.
 * `readManualOffer` gets the form's data directly, while `readAccountDetails` gets a whole
 * response plus the listed account, which fills the gaps. The cases for the latter cover which
 * number, QR code, ID and name win.
 */
import { expect, test } from "vitest";
import { readAccountDetails, readManualOffer } from "./depositRequests";

test("reads the player's accounts with their IDs, without those that have no method", () => {
  // A method of 0 counts as none, so "u3" is dropped like "u4". IDs may be plain or wrapped in
  // `$oid`, and the numeric `acc_no` 123 comes out as text.
  const userBanks = [
    { _id: { $oid: "u1" }, method: 5, provider_name: "BCA", acc_no: 123 },
    { _id: "u2", method: "7", provider_name: "Pocket" },
    { _id: "u3", method: 0 },
    { _id: "u4" },
  ];
  const form = readManualOffer({ userBanks });
  expect(form?.senders).toEqual([
    { id: "u1", name: "BCA", number: "123" },
    { id: "u2", name: "Pocket", number: undefined },
  ]);
});

test("recognises a running promotion, and offers no new accounts or promotions without the site's permission", () => {
  // `is_allow_add_fundacc` isn't enough for `mayAddAccount`: the bank or e-wallet status must be
  // on too, and both count as off if absent.
  const form = readManualOffer({ is_allow_add_fundacc: true, "user_promo_exists ": true });
  expect(form).toMatchObject({ mayAddAccount: false, promotionRunning: true, promotionsAllowed: false });
});

const listed = { id: "a1", name: "BCA", number: "TQn9full", holderShown: true, holderMasked: true };

test.each([
  [
    "the listed QR code is used if there is no new one",
    { acc_no: "TQn9full" },
    { id: "a1", name: "BCA", number: "TQn9full", qrImage: "old.png" },
  ],
  [
    "a new QR code replaces the listed one",
    { acc_no: "TQn9full", account_image: "new.png" },
    { qrImage: "new.png" },
  ],
  // The old QR code would still contain the old number.
  [
    "the listed QR code isn't used if the number has changed",
    { acc_no: "TXyzfull", id: { $oid: "a2" } },
    { id: "a2", number: "TXyzfull", qrImage: undefined },
  ],
  [
    "a masked number is replaced by the listed one",
    { acc_no: "TQn9****ll" },
    { number: "TQn9full", qrImage: "old.png" },
  ],
  [
    "a masked number is replaced by the full number in the details",
    { acc_no: "TXyz****ll", o_acc_no: "TXyzfull" },
    { number: "TXyzfull", qrImage: undefined },
  ],
])("reading account details: %s", (_, setting, expected) => {
  const response = { data: { type: 5, detailsArray: { setting } } };
  // The number is unmasked before it is compared. "TQn9****ll" becomes "TQn9full", equals the
  // listed number and keeps "old.png", whereas "TXyzfull" differs and loses it.
  expect(readAccountDetails(response, { ...listed, qrImage: "old.png" })).toMatchObject(expected);
});

test.each([
  ["5", "bank_name", "B"],
  ["7", "provider_name", "P"],
])("an account of type %s gets its name from `%s`", (type, _, name) => {
  // Both names are present, so only the type decides. The empty `setting` still counts as details,
  // and the ID falls back to the listed "a1".
  const detailsArray = { bank_name: "B", provider_name: "P", setting: {} };
  expect(readAccountDetails({ data: { type, detailsArray } }, listed)).toMatchObject({ id: "a1", name });
});
