/*
 * Calls the field rules directly, without a form: each validator returns an error, or `undefined`
 * for accepted text. The first two tables pick the validator through `errorOf`, while the others
 * cover calling codes, patterns sent by the site and account number lengths.
 */
import { expect, test } from "vitest";
import * as rules from "./fieldRules";

const errorOf = {
  "user name": rules.newUserNameError,
  "e-mail address": rules.emailError,
  "mobile number": rules.mobileNumberError,
  captcha: rules.captchaError,
  "account holder": rules.accountHolderError,
};

// `${1e10}${1e9}` joins 11 and 10 digits to 21, one more than the limit of 20. "budisantoso1990"
// has 15 characters, but new names may have 12.
test.each([
  ["user name", "", "UserNameValidationError"],
  ["user name", "a", "UserNameValidationError1"],
  ["user name", "abcde", "UserNameValidationError1"],
  ["user name", "budi_santoso", "UserNameCondition"],
  ["user name", "hùngđỗ92", "UserNameCondition"],
  ["user name", "budisantoso1990", "UserNameCondition"],
  ["e-mail address", "", "EmailValidationError"],
  ["e-mail address", "a@b", "EmailValidationError1"],
  ["mobile number", "", "PhoneValidationError"],
  ["mobile number", "1234", "PhoneValidationError3"],
  ["mobile number", `${1e10}${1e9}`, "PhoneValidationError1"],
  ["captcha", "", "ErrorCaptchaRequired"],
  ["captcha", "123", "ErrorCaptchaLength"],
  ["account holder", "", "enterFullName"],
  ["account holder", "Al", "enterFullName1"],
  ["account holder", "A B", "InvalidFormat"],
  ["account holder", "Al  B", "InvalidFormat"],
  ["account holder", "4ndi", "InvalidFormat"],
] as const)("the %s %j is refused with the error %s", (kind, text, error) => {
  expect(errorOf[kind](text)).toBe(error);
});

// `${1e10}${1e8}` has 11 + 9 = 20 digits, exactly the limit. "李娜" passes with two characters
// because its script has no capital letters.
test.each([
  ["user name", "abcdef"],
  ["e-mail address", "a@b.c"],
  ["e-mail address", "a@b.co.id"],
  ["mobile number", "12345"],
  ["mobile number", `${1e10}${1e8}`],
  ["captcha", "1234"],
  ["account holder", "Al B"],
  ["account holder", "Nguyễn Thị Lan"],
  ["account holder", "สมชาย"],
  ["account holder", "李娜"],
  ["account holder", "Siti Nur'aini"],
] as const)("the %s %j is accepted", (kind, text) => {
  expect(errorOf[kind](text)).toBeUndefined();
});

// "+62 (0)812" becomes the digits "620812" and then "0812", so the zero stays. The invisible
// direction marks around it don't hide the "+". Without a "+", as in "62812", nothing is removed.
test.each([
  ["0812-5550 001", "08125550001"],
  ["+62 812 5550 001", "8125550001"],
  ["\u202a+62 (0)812\u202c", "0812"],
  ["+62", "+62"],
  ["+60 12 345", "6012345"],
  ["62812", "62812"],
])("in a country with the calling code 62, the typed mobile number %j becomes %j", (typed, number) => {
  expect(rules.nationalNumber(typed, "62")).toBe(number);
});

test("the site's pattern for account holders replaces the client's rule", () => {
  // Without its delimiters, this equals `slowSitePattern`, so `fastSitePattern` does the matching.
  // Both allow only A to Z, which refuses "ễ".
  const pattern = "/^(?!.* {2})([A-Za-z]+(?: [A-Za-z]+)*){2,50}$/";
  expect(rules.accountHolderError("Nguyễn Thị Lan", pattern, { message: "A to Z" })).toEqual({
    message: "A to Z",
  });
  expect(rules.accountHolderError("Nguyen Thi Lan", pattern)).toBeUndefined();
});

test.each([
  ["the default pattern", undefined],
  ["a slow pattern of the site", "/^(?!.* {2})([A-Za-z]+(?: [A-Za-z]+)*){2,50}$/"],
])("with %s, a long name with a space at the end is refused within 10 seconds", (_, pattern) => {
  const start = performance.now();
  // 254 letters and a space make 255 characters, the field's maximum. The space at the end makes
  // the match fail, which is when a backtracking pattern tries every way to split the word.
  expect(rules.accountHolderError(`${"a".repeat(254)} `, pattern)).toBe("InvalidFormat");
  expect(performance.now() - start).toBeLessThan(10_000);
});

// BCA needs exactly 10 digits, so both 9 and 11 are refused. Without a known bank code, the range
// is 8 to 20.
test.each([
  ["the bank BCA", "123456789", "AccountNumberMinimum 10 AccountNumberRequired", "BCA"],
  ["the bank BCA", "12345678901", "AccountNumberMaximum 10 AccountNumberRequired", "BCA"],
  ["an e-wallet", "1234567", "AccountNumberMinimum 8 AccountNumberRequired", undefined],
  ["an unknown bank", "1".repeat(21), "AccountNumberMaximum 20 AccountNumberRequired", "OTHER"],
])("for %s, the account number %j is refused with the error %j", (_, text, error, bank) => {
  expect(rules.errorText(rules.accountNumberError(text, bank))).toBe(error);
});

test.each([
  ["the bank BCA", "1234567890", "BCA"],
  ["an unknown bank", "1234567890123456", "OTHER"],
])("for %s, the account number %j is accepted", (_, text, bank) => {
  expect(rules.errorText(rules.accountNumberError(text, bank))).toBeUndefined();
});
