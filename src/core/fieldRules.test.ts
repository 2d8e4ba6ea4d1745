import { expect, test } from "vitest";
import * as rules from "./fieldRules";

test.each([
  [
    rules.newUserNameError,
    {
      "": "UserNameValidationError",
      a: "UserNameValidationError1",
      abcde: "UserNameValidationError1",
      abcdef: undefined,
      budi_santoso: "UserNameCondition",
      hùngđỗ92: "UserNameCondition",
      budisantoso1990: "UserNameCondition",
    },
  ],
  [
    rules.emailError,
    {
      "": "EmailValidationError",
      "a@b": "EmailValidationError1",
      "a@b.c": undefined,
      "a@b.co.id": undefined,
    },
  ],
  [
    rules.mobileNumberError,
    {
      "": "PhoneValidationError",
      "1234": "PhoneValidationError3",
      "12345": undefined,
      [`${1e10}${1e8}`]: undefined,
      [`${1e10}${1e9}`]: "PhoneValidationError1",
    },
  ],
  [rules.captchaError, { "": "ErrorCaptchaRequired", "123": "ErrorCaptchaLength", "1234": undefined }],
  [
    rules.accountHolderError,
    {
      "": "enterFullName",
      Al: "enterFullName1",
      "A B": "InvalidFormat",
      "Al  B": "InvalidFormat",
      "Al B": undefined,
      "Nguyễn Thị Lan": undefined,
      สมชาย: undefined,
      李娜: undefined,
      "Siti Nur'aini": undefined,
      "4ndi": "InvalidFormat",
    },
  ],
])("%o returns the expected error for each value", (rule, cases) => {
  for (const [text, error] of Object.entries(cases)) expect(rule(text), text).toBe(error);
});

test.each([
  ["0812-5550 001", "08125550001"],
  ["+62 812 5550 001", "8125550001"],
  ["\u202a+62 (0)812\u202c", "0812"],
  ["+62", "+62"],
  ["+60 12 345", "6012345"],
  ["62812", "62812"],
])("in a country with the code 62, the typed mobile number %j becomes %s", (typed, number) => {
  expect(rules.nationalNumber(typed, "62")).toBe(number);
});

test("a pattern of the site replaces the default rule for names", () => {
  const pattern = "/^(?!.* {2})([A-Za-z]+(?: [A-Za-z]+)*){2,50}$/";
  expect(rules.accountHolderError("Nguyễn Thị Lan", pattern, { message: "A to Z" })).toEqual({
    message: "A to Z",
  });
  expect(rules.accountHolderError("Nguyen Thi Lan", pattern)).toBeUndefined();
});

test.each([undefined, "/^(?!.* {2})([A-Za-z]+(?: [A-Za-z]+)*){2,50}$/"])(
  "a long name with a space at the end is checked within seconds (site's pattern: %s)",
  (pattern) => {
    const start = performance.now();
    expect(rules.accountHolderError(`${"a".repeat(254)} `, pattern)).toBe("InvalidFormat");
    expect(performance.now() - start).toBeLessThan(10_000);
  },
);

test.each([
  ["123456789", "BCA", "AccountNumberMinimum 10 AccountNumberRequired"],
  ["1234567890", "BCA", undefined],
  ["12345678901", "BCA", "AccountNumberMaximum 10 AccountNumberRequired"],
  ["1234567", undefined, "AccountNumberMinimum 8 AccountNumberRequired"],
  ["1234567890123456", "OTHER", undefined],
  ["1".repeat(21), "OTHER", "AccountNumberMaximum 20 AccountNumberRequired"],
])("account number %s at bank %s has the error: %s", (text, bank, error) => {
  expect(rules.errorText(rules.accountNumberError(text, bank))).toBe(error);
});
