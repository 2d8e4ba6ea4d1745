import { settings } from "../settings";

export type FlagName = "indonesia" | "thailand" | "vietnam" | "malaysia";

type Language = {
  /** Part of the file names of the translations: assets/locale/…_CODE.json. */
  code: string;
  /** Name that the player sees. */
  label: string;
  /** Shown in the language dialog, with the flag, if this is the site's first language. */
  region: string;
  flag: FlagName;
  /** Offered if the site doesn't name its languages. */
  offeredByDefault?: boolean;
  /** Used if this is the phone's language, until the player or the site has set a language. */
  autoDetected?: boolean;
};

const offeredAndDetected = { offeredByDefault: true, autoDetected: true };

/** All languages of the client. The keys are the names that the back office uses. */
export const languages: Record<string, Language> = {
  English: { code: "en", label: "English", region: "English", flag: "indonesia", ...offeredAndDetected },
  Indonesian: {
    code: "id",
    label: "Bhs Indonesia",
    region: "Indonesia",
    flag: "indonesia",
    ...offeredAndDetected,
  },
  Thailand: { code: "th", label: "Thai", region: "Thailand", flag: "thailand", ...offeredAndDetected },
  Vietnam: { code: "vi", label: "Tiếng Việt", region: "Vietnam", flag: "vietnam", ...offeredAndDetected },
  Mandarin: { code: "zh", label: "Mandarin", region: "Mandarin", flag: "malaysia", ...offeredAndDetected },
  Malaysia: settings.hongKong
    ? { code: "zh", label: "ZH-CN", region: "Malaysia", flag: "malaysia", offeredByDefault: true }
    : { code: "ms", label: "Bahasa Melayu", region: "Malaysia", flag: "malaysia", offeredByDefault: true },
  China: {
    code: "zh",
    label: settings.hongKong ? "ZH-HK" : "Chinese",
    region: "China",
    flag: "indonesia",
  },
};

/** Used if neither the player nor the site has set a language, and `deviceLanguage` returns `undefined`. */
export const fallbackLanguage = "Indonesian";

export const defaultLanguages = Object.keys(languages).filter((name) => languages[name]?.offeredByDefault);

/** Returns the name of the phone's language, or `undefined` if that language isn't marked as `autoDetected`. */
export const deviceLanguage = (locale: string): string | undefined =>
  defaultLanguages.find(
    (name) => languages[name]?.autoDetected && languages[name].code === locale.slice(0, 2).toLowerCase(),
  );
