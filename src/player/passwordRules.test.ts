import { afterEach, beforeEach, expect, test } from "vitest";
import { errorText } from "~/core/fieldRules";
import { readSiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import * as rules from "./passwordRules";

const requireSpecialCharacters = (wanted: boolean) =>
  useSiteState.setState({ config: readSiteConfig({ "pass-characters": wanted }, "https://office.example/") });

beforeEach(() => requireSpecialCharacters(false));
afterEach(() => useSiteState.setState({ config: undefined }));

test.each([
  [rules.typedLoginPasswordError, { "": "ErrorPassword", "12345": "ErrorPassword", "123456": undefined }],
  [
    rules.currentPasswordError,
    { "": "ErrorPasswordRequired", "1234": "passwordCondition2", "12345": undefined },
  ],
])("%o returns the right error for each password", (rule, cases) => {
  for (const [text, error] of Object.entries(cases)) expect(rule(text), text).toBe(error);
});

test.each([
  ["", false, "ErrorPasswordRequired"],
  ["abcd123", false, "ErrorPassword"],
  ["abcd1234", false, undefined],
  ["a".repeat(20), false, undefined],
  ["a".repeat(21), false, "InvalidFormat"],
  ["abcd1234", true, "InvalidFormat"],
  ["abcd123!", true, undefined],
])("new password %j, special characters required: %s, error: %s", (text, symbols, error) => {
  requireSpecialCharacters(symbols);
  expect(rules.newPasswordError(text)).toBe(error);
});

test.each([
  ["^[a-z]{3}$", "abc", "abcd"],
  ["/^[a-z]{3}$/", "abc", "ABC"],
  [" /^[a-z]{3}$/\n", "abc", "abcd"],
  ["/^[a-z]{3}$/iD", "ABC", "abcd"],
  ["~^[a-z]/[a-z]$~", "a/b", "abc"],
  ["/^[a-z{3}$/", "abcd1234", "abc"],
  ["/(?<!a/", "abcd1234", "abc"],
])("with the site's pattern %j, accepts %s and refuses %s", (pattern, good, bad) => {
  const requirement = { message: "Three letters" };
  expect(rules.newPasswordError(good, pattern, requirement)).toBeUndefined();
  expect(rules.newPasswordError(bad, pattern, requirement)).toBeDefined();
});

test("shows the site's description of its pattern. Without one, the site checks the password", () => {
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
  [undefined, false, "passwordCondition1", "wendomix73", "maxlength: 20; required: lower; required: digit"],
  [undefined, true, "passwordCondition", "wendomix4@", "digit; required: [!@#$%^&*()_+]"],
  ["/^(?=.*[A-Z])[a-z\\d]{8,12}$/i", true, "passwordCondition1", "wendomix73", "maxlength: 12; "],
  ["^(?=.*[A-Z])(?=.*\\d)[a-zA-Z\\d]{8,}$", true, "passwordCondition1", "wendoMix73", "required: upper"],
  ["^\\d{6}$", true, "passwordCondition1", undefined, undefined],
])("pattern %s, special characters required by default: %s, hint: %s, example: %s", (...given) => {
  const [pattern, symbols, hint, example, suggestion] = given;
  requireSpecialCharacters(symbols);
  expect([rules.newPasswordHint(pattern), rules.newPasswordExample(pattern)]).toEqual([hint, example]);
  if (suggestion) expect(rules.passwordSuggestion(pattern)).toContain(suggestion);
  else expect(rules.passwordSuggestion(pattern)).toBeUndefined();
});
