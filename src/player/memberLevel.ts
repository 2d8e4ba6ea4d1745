export const memberLevels = ["Regular", "Silver", "Gold", "Platinum"] as const;
export type MemberLevel = (typeof memberLevels)[number];

/** What a level's name stands for, however it is written. None: a new player, or a name of the site's own. */
export const memberLevel = (name: string | undefined): MemberLevel | undefined =>
  memberLevels.find((level) => level.toLowerCase() === name?.trim().toLowerCase());
