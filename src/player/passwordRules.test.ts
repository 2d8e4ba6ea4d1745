import { afterEach, beforeEach, expect, test } from "vitest";
import { errorText } from "~/core/fieldRules";
import { readSiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import * as rules from "./passwordRules";

const requireSpecialCharacters = (wanted: boolean) =>
  useSiteState.setState({ config: readSiteConfig({ "pass-characters": wanted }, "https://office.example/") });

beforeEach(() => requireSpecialCharacters(false));
afterEach(() => useSiteState.setState({ config: undefined }));

const errorOf = {
  "login password": rules.typedLoginPasswordError,
  "current password": rules.currentPasswordError,
};

test.each([
  ["login password", "", "ErrorPassword"],
  ["login password", "12345", "ErrorPassword"],
  ["current password", "", "ErrorPasswordRequired"],
  ["current password", "1234", "passwordCondition2"],
] as const)("the %s %j is refused with the error %s", (kind, text, error) => {
  expect(errorOf[kind](text)).toBe(error);
});

test.each([
  ["login password", "123456"],
  ["current password", "12345"],
] as const)("the %s %j is accepted", (kind, text) => {
  expect(errorOf[kind](text)).toBeUndefined();
});

test.each([
  ["", "ErrorPasswordRequired", "are optional", false],
  ["abcd123", "ErrorPassword", "are optional", false],
  ["a".repeat(21), "InvalidFormat", "are optional", false],
  ["abcd1234", "InvalidFormat", "are required", true],
])("the new password %j is refused with the error %s if special characters %s", (text, error, _, symbols) => {
  requireSpecialCharacters(symbols);
  expect(rules.newPasswordError(text)).toBe(error);
});

test.each([
  ["abcd1234", "are optional", false],
  ["a".repeat(20), "are optional", false],
  ["abcd123!", "are required", true],
])("the new password %j is accepted if special characters %s", (text, _, symbols) => {
  requireSpecialCharacters(symbols);
  expect(rules.newPasswordError(text)).toBeUndefined();
});

test.each([
  ["^[a-z]{3}$", "abc", "abcd"],
  ["/^[a-z]{3}$/", "abc", "ABC"],
  [" /^[a-z]{3}$/\n", "abc", "abcd"],
  ["/^[a-z]{3}$/iD", "ABC", "abcd"],
  ["~^[a-z]/[a-z]$~", "a/b", "abc"],
])("with the site's pattern %j, the password %j is accepted and %j is refused", (pattern, good, bad) => {
  const requirement = { message: "Three letters" };
  expect(rules.newPasswordError(good, pattern, requirement)).toBeUndefined();
  expect(rules.newPasswordError(bad, pattern, requirement)).toBeDefined();
});

test.each(["/^[a-z{3}$/", "/(?<!a/"])("the client's rule replaces the invalid pattern %j", (pattern) => {
  const requirement = { message: "Three letters" };
  expect(rules.newPasswordError("abcd1234", pattern, requirement)).toBeUndefined();
  expect(rules.newPasswordError("abc", pattern, requirement)).toBeDefined();
});

test("the error and the hint are the site's description of its pattern; without a description, an invalid password gets no error", () => {
  const pattern = "/^[a-z]{3}$/";
  const requirement = { message: "Three letters" };
  expect(errorText(rules.newPasswordError("abcd", pattern, requirement))).toBe("Three letters");
  expect(rules.newPasswordHint(pattern, requirement)).toEqual({ message: "Three letters" });
  expect([rules.newPasswordError("abcd", pattern), rules.isValidPassword("abcd", pattern)]).toEqual([
    undefined,
    false,
  ]);
});

test.each([
  [
    "no pattern and optional special characters",
    "passwordCondition1",
    "wendomix73",
    "maxlength: 20; required: lower; required: digit",
    undefined,
    false,
  ],
  [
    "no pattern and required special characters",
    "passwordCondition",
    "wendomix4@",
    "digit; required: [!@#$%^&*()_+]",
    undefined,
    true,
  ],
  [
    "a pattern for up to 12 letters and digits",
    "passwordCondition1",
    "wendomix73",
    "maxlength: 12; ",
    "/^(?=.*[A-Z])[a-z\\d]{8,12}$/i",
    true,
  ],
  [
    "a pattern that requires a capital letter",
    "passwordCondition1",
    "wendoMix73",
    "required: upper",
    "^(?=.*[A-Z])(?=.*\\d)[a-zA-Z\\d]{8,}$",
    true,
  ],
])(
  "with %s, the hint is %s, the example is %j, and the rules for suggested passwords contain %j",
  (_, hint, example, suggestion, pattern, symbols) => {
    requireSpecialCharacters(symbols);
    expect([rules.newPasswordHint(pattern), rules.newPasswordExample(pattern)]).toEqual([hint, example]);
    expect(rules.suggestedPasswordRules(pattern)).toContain(suggestion);
  },
);

test("with a pattern that no example matches, there is a hint, but no example and no rules for suggested passwords", () => {
  const pattern = "^\\d{6}$";
  requireSpecialCharacters(true);
  expect([rules.newPasswordHint(pattern), rules.newPasswordExample(pattern)]).toEqual([
    "passwordCondition1",
    undefined,
  ]);
  expect(rules.suggestedPasswordRules(pattern)).toBeUndefined();
});
