import type { Profile } from "~/core/records/profile";

/** Masks all characters except the last three. */
export const maskNumber = (number = "") => number.replace(/.(?=...)/gsu, "*");

/** Masks an e-mail address, except the first two characters and the last three after the "@". */
export const maskEmail = (email = "") => {
  const [name = "", ...rest] = email.split("@");
  return [name.replace(/(?<=..)./gsu, "*"), ...rest.map(maskNumber)].join("*");
};

/** Returns the player's referral link, or `undefined` if the site's URL or the player's code is missing. */
export const referralLink = (site: string | undefined, { referralCode }: Pick<Profile, "referralCode">) =>
  site && referralCode
    ? `${site.replace(/\/+$/, "")}/register?ref=${encodeURIComponent(referralCode)}`
    : undefined;
