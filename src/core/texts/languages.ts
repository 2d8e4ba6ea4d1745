import { settings } from "../settings";

export type FlagName = "indonesia" | "thailand" | "vietnam" | "malaysia";

type Language = {
  /** Names the files of its texts: assets/locale/…_CODE.json. */
  code: string;
  /** Its own name. */
  label: string;
  /** Stands over a site whose first language it is, with the flag. */
  region: string;
  flag: FlagName;
  /** Offered by a site that names no languages. */
  own?: boolean;
  /** Shown to whoever has it on his phone, until he or the site has chosen another. */
  ofDevices?: boolean;
};

const both = { own: true, ofDevices: true };

/** All languages of the client, by the names that sites give them. */
export const languages: Record<string, Language> = {
  English: { code: "en", label: "English", region: "English", flag: "indonesia", ...both },
  Indonesian: { code: "id", label: "Bhs Indonesia", region: "Indonesia", flag: "indonesia", ...both },
  Thailand: { code: "th", label: "Thai", region: "Thailand", flag: "thailand", ...both },
  Vietnam: { code: "vi", label: "Tiếng Việt", region: "Vietnam", flag: "vietnam", ...both },
  Mandarin: { code: "zh", label: "Mandarin", region: "Mandarin", flag: "malaysia", ...both },
  Malaysia: settings.hongKong
    ? { code: "zh", label: "ZH-CN", region: "Malaysia", flag: "malaysia", own: true }
    : { code: "ms", label: "Bahasa Melayu", region: "Malaysia", flag: "malaysia", own: true },
  China: {
    code: "zh",
    label: settings.hongKong ? "ZH-HK" : "Chinese",
    region: "China",
    flag: "indonesia",
  },
};

/** For a site that names no language, on a phone that has none of ours. */
export const fallbackLanguage = "Indonesian";

export const ownLanguages = Object.keys(languages).filter((name) => languages[name]?.own);

/** The language of a phone, if it is one of ours. */
export const deviceLanguage = (locale: string): string | undefined =>
  ownLanguages.find(
    (name) => languages[name]?.ofDevices && languages[name].code === locale.slice(0, 2).toLowerCase(),
  );
