import type { Profile } from "~/core/records/profile";

/** Leaves the last three characters. */
export const maskNumber = (number = "") => number.replace(/.(?=...)/gsu, "*");

/** Leaves the first two characters and the last three of what follows an "@", which is hidden itself. */
export const maskEmail = (address = "") => {
  const [name = "", ...rest] = address.split("@");
  return [name.replace(/(?<=..)./gsu, "*"), ...rest.map(maskNumber)].join("*");
};

/** The link by which friends register as the player's members. There is none without the site's address or his code. */
export const referralLink = (site: string | undefined, { referralCode }: Pick<Profile, "referralCode">) =>
  site && referralCode
    ? `${site.replace(/\/+$/, "")}/register?ref=${encodeURIComponent(referralCode)}`
    : undefined;
