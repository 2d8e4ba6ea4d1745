import { afterEach, beforeEach, expect, test } from "vitest";
import { faultText } from "~/core/fieldRules";
import { readSiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import * as rules from "./passwordRules";

const wantSymbols = (wanted: boolean) =>
  useSiteState.setState({ config: readSiteConfig({ "pass-characters": wanted }, "https://office.example/") });

beforeEach(() => wantSymbols(false));
afterEach(() => useSiteState.setState({ config: undefined }));

test.each([
  [rules.typedLoginPasswordFault, { "": "ErrorPassword", "12345": "ErrorPassword", "123456": undefined }],
  [
    rules.currentPasswordFault,
    { "": "ErrorPasswordRequired", "1234": "passwordCondition2", "12345": undefined },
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
  [" /^[a-z]{3}$/\n", "abc", "abcd"],
  ["/^[a-z]{3}$/iD", "ABC", "abcd"],
  ["~^[a-z]/[a-z]$~", "a/b", "abc"],
  ["/^[a-z{3}$/", "abcd1234", "abc"],
  ["/(?<!a/", "abcd1234", "abc"],
])("the site's pattern %s goes before ours, unless it is none", (pattern, good, bad) => {
  const requirement = { message: "Three letters" };
  expect(rules.newPasswordFault(good, pattern, requirement)).toBeUndefined();
  expect(rules.newPasswordFault(bad, pattern, requirement)).toBeDefined();
});

test("the site's own words tell what its pattern wants; without them it is asked", () => {
  const pattern = "/^[a-z]{3}$/";
  const requirement = { message: "Three letters" };
  expect(faultText(rules.newPasswordFault("abcd", pattern, requirement))).toBe("Three letters");
  expect(rules.newPasswordHint(pattern, requirement)).toEqual({ said: "Three letters" });
  expect([rules.newPasswordFault("abcd", pattern), rules.isGoodPassword("abcd", pattern)]).toEqual([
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
])("for the pattern %s (signs wanted elsewhere: %s) hint, example and suggestion agree", (...given) => {
  const [pattern, symbols, hint, example, suggestion] = given;
  wantSymbols(symbols);
  expect([rules.newPasswordHint(pattern), rules.newPasswordExample(pattern)]).toEqual([hint, example]);
  if (suggestion) expect(rules.passwordSuggestion(pattern)).toContain(suggestion);
  else expect(rules.passwordSuggestion(pattern)).toBeUndefined();
});
