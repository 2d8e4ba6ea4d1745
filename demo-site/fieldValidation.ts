/*
 * Checks single form values against format rules and against the accounts already on the site, and
 * offers these checks as endpoints. A validator returns a message or `undefined`, and an endpoint
 * turns `undefined` into its success value. The checks read the site's accounts and change
 * nothing, so a value that passes isn't reserved for the player.
 */
import { type Account, findAccount, normalizeMobile } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { readFormFields } from "./requestBody.ts";
import type { Site } from "./site.ts";

/** Message for the player, or `undefined` if the value is valid. */
type ValidationError = string | undefined;

export const validateUserName = ({ accounts }: Site, userName: string): ValidationError => {
  if (!/^[a-z\d]{6,12}$/i.test(userName)) return "A user name has 6 to 12 letters and digits.";
  // The pattern has no anchors, so the reserved word is refused anywhere in the name and in any
  // case: "myDemoSite1" has 11 characters, passes the line above and stops here.
  if (/demosite/i.test(userName)) return "This user name is reserved.";
  return findAccount(accounts, userName) ? "This user name is already taken." : undefined;
};

export const validateEmail = (
  { accounts }: Site,
  email: string,
  currentPlayer?: Account,
): ValidationError => {
  if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email)) return "This is not an e-mail address.";
  const owner = accounts.find((account) => account.email.toLowerCase() === email.toLowerCase());
  // The comparison is by identity, so `currentPlayer` has to be the very object in `accounts`; a
  // copy would make players collide with their own address.
  return owner && owner !== currentPlayer ? "This e-mail address is already in use." : undefined;
};

export const validateMobile = (
  { accounts }: Site,
  mobile: string,
  currentPlayer?: Account,
): ValidationError => {
  if (!/^\d{5,15}$/.test(mobile)) return "This is not a mobile number.";
  // Only the entered number is normalized here, so `account.mobile` has to be stored in normalized
  // form already, or a duplicate goes unnoticed.
  const owner = accounts.find((account) => account.mobile === normalizeMobile(mobile));
  return owner && owner !== currentPlayer ? "This mobile number is already in use." : undefined;
};

export const validateReferralCode = ({ accounts }: Site, code: string): ValidationError =>
  accounts.some((account) => account.referralCode === code) ? undefined : "There is no such referral code.";

/** Account numbers of former players. */
const takenNumbers = ["11111111", "1111111111"];

export const validateAccountNumber = ({ accounts }: Site, number: string): ValidationError => {
  if (!/^\d{8,20}$/.test(number)) return "This is not an account number.";
  // Searches the accounts of all players, the asking one included, so a number can't be registered
  // twice by the same player either.
  const isTaken = accounts.some(({ receivingAccounts }) =>
    receivingAccounts.some((account) => account.number === number),
  );
  return isTaken || takenNumbers.includes(number) ? "This account number is already registered." : undefined;
};

/** 8 to 25 characters, with at least one letter and one digit. */
export const passwordPattern = "^(?=.*[a-z])(?=.*\\d)[a-z\\d!@#$%^&*()_+]{8,25}$";

export const validatePassword = (password: string, confirmation: string): ValidationError => {
  // The pattern lists lower-case letters only and relies on the flag "i": without it, "ABCDEFG1"
  // would be refused.
  if (!new RegExp(passwordPattern, "i").test(password))
    return "A password has 8 to 25 characters, with a letter and a digit among them.";
  return password === confirmation ? undefined : "The two passwords differ.";
};

/** Validates single fields while the player is filling in a form. */
export const addFieldValidationEndpoints = (backOffice: BackOffice, site: Site) => {
  const addCheck = (
    path: string,
    field: string,
    validate: (value: string) => ValidationError,
    validResponse: unknown = true,
  ) =>
    backOffice.post(path, async (c) => {
      // A missing field is checked as an empty string, which the format patterns refuse.
      const { [field]: value = "" } = await readFormFields(c);
      // Errors go out with status 200 as well, so a client has to tell the outcomes apart by the
      // body.
      return c.json(validate(value) ?? validResponse);
    });
  addCheck("/checkUserNameAvailability", "user_name", (value) => validateUserName(site, value));
  // No current player is passed, so a player's own address counts as in use here.
  addCheck("/checkExistingEmail", "email", (value) => validateEmail(site, value));
  // For a valid number, this path responds with the string "true" instead of a boolean.
  addCheck("/checkExistingMobile", "mobile_no", (value) => validateMobile(site, value), "true");
  addCheck("/checkRefCodeAvailability", "ref_code", (value) => validateReferralCode(site, value));
  addCheck("/checkAccNo", "acc_no", (value) => validateAccountNumber(site, value));
};
