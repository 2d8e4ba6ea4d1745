import { afterEach, beforeEach, expect, test } from "vitest";
import * as rules from "./fieldRules";
import { readSiteConfig } from "./records/siteConfig";
import { useSiteState } from "./siteState";

const wantSymbols = (wanted: boolean) =>
  useSiteState.setState({ config: readSiteConfig({ "pass-characters": wanted }, "https://office.example/") });

beforeEach(() => wantSymbols(false));
afterEach(() => useSiteState.setState({ config: undefined }));

test.each([
  [rules.typedLoginPasswordFault, { "": "ErrorPassword", "12345": "ErrorPassword", "123456": undefined }],
  [
    rules.newUserNameFault,
    {
      "": "UserNameValidationError",
      a: "UserNameValidationError1",
      abcde: "UserNameValidationError1",
      abcdef: undefined,
    },
  ],
  [
    rules.currentPasswordFault,
    { "": "ErrorPasswordRequired", "1234": "passwordCondition2", "12345": undefined },
  ],
  [
    rules.emailFault,
    {
      "": "EmailValidationError",
      "a@b": "EmailValidationError1",
      "a@b.c": undefined,
      "a@b.co.id": undefined,
    },
  ],
  [
    rules.mobileNumberFault,
    {
      "": "PhoneValidationError",
      "1234": "PhoneValidationError3",
      "12345": undefined,
      [`${1e10}${1e8}`]: undefined,
      [`${1e10}${1e9}`]: "PhoneValidationError1",
    },
  ],
  [rules.captchaFault, { "": "ErrorCaptchaRequired", "123": "ErrorCaptchaLength", "1234": undefined }],
  [
    rules.accountHolderFault,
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
])("%o", (rule, cases) => {
  for (const [text, fault] of Object.entries(cases)) expect(rule(text), text).toBe(fault);
});

test.each([
  ["", false, "ErrorPasswordRequired"],
  ["abcd123", false, "ErrorPassword"],
  ["abcd1234", false, undefined],
  ["a".repeat(20), false, undefined],
  ["a".repeat(21), false, "InvalidFormat"],
  ["abcd1234", true, "InvalidFormat"],
  ["abcd123!", true, undefined],
])("new password %j, symbols needed %s", (text, symbols, fault) => {
  wantSymbols(symbols);
  expect(rules.newPasswordFault(text)).toBe(fault);
});

test.each([
  ["^[a-z]{3}$", "abc", "abcd"],
  ["/^[a-z]{3}$/", "abc", "ABC"],
  ["/^[a-z]{3}$/iD", "ABC", "abcd"],
  ["~^[a-z]/[a-z]$~", "a/b", "abc"],
  ["/^[a-z{3}$/", "abcd1234", "abc"],
  ["/(?<!a/", "abcd1234", "abc"],
])("the site's pattern %s goes before ours, unless it is none", (pattern, good, bad) => {
  expect(rules.newPasswordFault(good, pattern)).toBeUndefined();
  expect(rules.newPasswordFault(bad, pattern)).toBeDefined();
});

test("the site's own words tell what its pattern wants", () => {
  const requirement = { message: "Three letters" };
  expect(rules.faultText(rules.newPasswordFault("abcd", "/^[a-z]{3}$/", requirement))).toBe("Three letters");
});

test("a name is as the site wants it, whatever ours would be", () => {
  const pattern = "/^(?!.* {2})([A-Za-z]+(?: [A-Za-z]+)*){2,50}$/";
  expect(rules.accountHolderFault("Nguyễn Thị Lan", pattern, { message: "A to Z" })).toEqual({
    said: "A to Z",
  });
  expect(rules.accountHolderFault("Nguyen Thi Lan", pattern)).toBeUndefined();
});

test.each([undefined, "/^(?!.* {2})([A-Za-z]+(?: [A-Za-z]+)*){2,50}$/"])(
  "a long name with a blank behind it doesn't hang the page (site's pattern: %s)",
  (pattern) => {
    const start = performance.now();
    expect(rules.accountHolderFault(`${"a".repeat(254)} `, pattern)).toBe("InvalidFormat");
    expect(performance.now() - start).toBeLessThan(10_000);
  },
);

test.each([
  ["123456789", "BCA", "AccountNumberMinimum 10 AccountNumberRequired"],
  ["1234567890", "BCA", undefined],
  ["12345678901", "BCA", "AccountNumberMaximum 10 AccountNumberRequired"],
  ["1234567", undefined, "AccountNumberMinimum 8 AccountNumberRequired"],
  ["123456789012", "OTHER", undefined],
  ["1234567890123", "OTHER", "AccountNumberMaximum 12 AccountNumberRequired"],
])("account number %s at %s", (text, bank, fault) => {
  expect(rules.faultText(rules.accountNumberFault(text, bank))).toBe(fault);
});

test.each([
  [true, undefined],
  ["true", undefined],
  ["Taken", { said: "Taken" }],
  [false, "UserNameValidationError2"],
  [{ exception: "Error", message: "Server Error" }, undefined],
])("an availability check that answers %j", (reply, fault) => {
  expect(rules.refusalIn(reply, "UserNameValidationError2")).toEqual(fault);
});
