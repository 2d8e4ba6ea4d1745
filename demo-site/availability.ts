/*
 * Checks values that a player enters in a form, and answers the form's questions about them. Each
 * check returns a text that speaks against the value, or `undefined`. Checks with a format test it
 * first and search the site's current accounts afterwards. `addAvailability` connects the checks
 * to endpoints, which send either the text or a positive answer.
 */
import { type Account, findAccount, plainMobile } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { formFields } from "./requestBody.ts";
import type { Site } from "./site.ts";

/** What speaks against a new value, or nothing. `own` is the player who already has it. */
type Objection = string | undefined;

export const userNameObjection = ({ accounts }: Site, userName: string, own?: Account): Objection => {
  // The format takes precedence: "demo" is refused for its four characters, although an account
  // with this name exists.
  if (!/^[a-z\d]{6,12}$/i.test(userName)) return "A user name has 6 to 12 letters and digits.";
  // Matches anywhere and in any case, so "MyDemoSite1" is refused too.
  if (/demosite/i.test(userName)) return "This user name is reserved.";
  const holder = findAccount(accounts, userName);
  // Players may keep their own name. Without `own`, every holder counts as another player.
  return holder && holder !== own ? "This user name is already taken." : undefined;
};

export const emailObjection = ({ accounts }: Site, email: string, own?: Account): Objection => {
  if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email)) return "This is not an e-mail address.";
  const holder = accounts.find((account) => account.email.toLowerCase() === email.toLowerCase());
  return holder && holder !== own ? "This e-mail address is already in use." : undefined;
};

export const mobileObjection = ({ accounts }: Site, mobile: string, own?: Account): Objection => {
  if (!/^\d{5,15}$/.test(mobile)) return "This is not a mobile number.";
  const holder = accounts.find((account) => account.mobile === plainMobile(mobile));
  return holder && holder !== own ? "This mobile number is already in use." : undefined;
};

/**
 * Here a match is the good case. Upper and lower case matter, so "ref001" doesn't match "REF001".
 */
export const referralObjection = ({ accounts }: Site, code: string): Objection =>
  accounts.some((account) => account.referralCode === code) ? undefined : "There is no such referral code.";

/** Of players who have long left. */
const takenNumbers = ["11111111", "1111111111"];

export const accountNumberObjection = ({ accounts }: Site, number: string): Objection => {
  if (!/^\d{8,20}$/.test(number)) return "This is not an account number.";
  // Includes closed accounts, and there is no exception for a number that the asking player
  // already has.
  const taken = accounts.some(({ receivingAccounts }) =>
    receivingAccounts.some((account) => account.number === number),
  );
  return taken || takenNumbers.includes(number) ? "This account number is already registered." : undefined;
};

/** The site's own rule: a letter, a digit, at least eight characters. */
export const passwordPattern = "^(?=.*[a-z])(?=.*\\d)[a-z\\d!@#$%^&*()_+]{8,25}$";

export const passwordObjection = (password: string, repeated: string): Objection => {
  // The flag "i" isn't part of the exported pattern. It lets "WENDOMIX73" pass, although the
  // pattern names only lower-case letters.
  if (!new RegExp(passwordPattern, "i").test(password))
    return "A password has 8 to 25 characters, with a letter and a digit among them.";
  return password === repeated ? undefined : "The two passwords differ.";
};

/** Questions of a form that is still being filled in. */
export const addAvailability = (backOffice: BackOffice, site: Site) => {
  const ask = (path: string, field: string, objection: (value: string) => Objection, free: unknown = true) =>
    backOffice.post(path, async (c) => {
      // A missing field is checked as an empty text, which the format checks refuse.
      const { [field]: value = "" } = await formFields(c);
      // Both outcomes have status 200, so the form has to tell them apart by the body.
      return c.json(objection(value) ?? free);
    });
  ask("/checkUserNameAvailability", "user_name", (value) => userNameObjection(site, value));
  ask("/checkExistingEmail", "email", (value) => emailObjection(site, value));
  // The one that answers with a text.
  ask("/checkExistingMobile", "mobile_no", (value) => mobileObjection(site, value), "true");
  ask("/checkRefCodeAvailability", "ref_code", (value) => referralObjection(site, value));
  ask("/checkAccNo", "acc_no", (value) => accountNumberObjection(site, value));
};
