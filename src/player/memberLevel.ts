export const memberLevels = ["Regular", "Silver", "Gold", "Platinum"] as const;
export type MemberLevel = (typeof memberLevels)[number];

/** Ignores case and surrounding spaces. Returns `undefined` for new players, and for levels with a custom name. */
export const parseMemberLevel = (name: string | undefined): MemberLevel | undefined =>
  memberLevels.find((level) => level.toLowerCase() === name?.trim().toLowerCase());
