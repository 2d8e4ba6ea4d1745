/** What /site/demo?NAME=VALUE changes until the site starts again, with a few values worth trying. */
export const settingTable = {
  template: {
    start: "tarvel",
    try: ["tarvel", "bramo", "quendo", "pelvar", "druma", "colvey", "yurel", "mastiv", "wenbar"].concat([
      "solnik",
      "tobrin",
      "harpel",
      "ludren",
      "fennic",
      "garvo",
      "zepran",
      "corvun",
      "belmot",
    ]),
    about: "the site's template",
  },
  theme: { start: "2", try: ["0", "2", "5", "7", "14", "20", "28"], about: "the number of its colours" },
  site: { start: "DEMO247", try: ["DEMO247", "HX5QWRT", "UMZEKD4", "F8TRNJB"], about: "its site code" },
} satisfies Record<string, { start: string; try: string[]; about: string }>;

export type SettingName = keyof typeof settingTable;
export type Settings = Record<SettingName, string>;

export const settingNames = Object.keys(settingTable) as SettingName[];

export const isSetting = (name: string): name is SettingName => Object.hasOwn(settingTable, name);

export const settingsAtStart = (chosen: Partial<Settings>): Settings =>
  Object.fromEntries(
    settingNames.map((name) => [name, chosen[name] || settingTable[name].start]),
  ) as Settings;
