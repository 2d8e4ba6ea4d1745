import { create } from "zustand";
import { readPreference } from "~/platform/preferences";
import type guides from "../../../assets/locale/guides_en.json";
import type start from "../../../assets/locale/localization_en.json";
import type pages from "../../../assets/locale/pages_en.json";
import { htmlToText } from "../records/plainText";
import { settings } from "../settings";
import { useSiteState } from "../siteState";

export type TextKey = keyof typeof start | keyof typeof pages | keyof typeof guides;
type Table = Partial<Record<string, string>>;

type Texts = {
  code: string;
  /** Translations that are loaded at the start. */
  table: Table;
  /** Translations for most pages, loaded after the start. `screenOf` waits for them. */
  pages?: Table;
  /** Long texts of the information pages and guides. A page has to load these texts before it shows them. */
  guides?: Table;
};

/** Translations of the current language. The root component renders again when the language changes. */
export const useTextTable = create<Texts>()(() => ({ code: "en", table: {} }));

/** Returns the site's title, or the title from the last start until the site's settings have loaded. */
export const siteTitle = () =>
  useSiteState.getState().common?.settings.webTitle ?? readPreference("web_title") ?? settings.appName;

/** One site has a different text in the eighth section of its terms. */
const siteSpecificKey = (key: TextKey): TextKey =>
  key === "termsSectionAns8" &&
  settings.termsSite &&
  useSiteState.getState().config?.siteCode === settings.termsSite
    ? "termsSectionAns8Site"
    : key;

const findTranslation = (key: TextKey): string => {
  const { table, pages, guides } = useTextTable.getState();
  const own = siteSpecificKey(key);
  return table[own] ?? pages?.[own] ?? guides?.[own] ?? key;
};

const insertSiteTitle = (text: string) => text.replaceAll("AppName", siteTitle);

/** Returns a translation. Names in braces are replaced: t("Hello {name}", { name }). */
export const t = (key: TextKey, values: Record<string, string | number> = {}): string =>
  insertSiteTitle(findTranslation(key)).replace(/\{(\w+)\}/g, (place, name: string) =>
    String(values[name] ?? place),
  );

/**
 * Returns a message of the back office as plain text, translated if possible. The guides aren't searched for a
 * translation, because they contain explanations instead of messages.
 */
export const localised = (message = ""): string => {
  const text = htmlToText(message);
  const key = !text || text === "null" ? "Something went wrong!" : text;
  const { table, pages } = useTextTable.getState();
  return insertSiteTitle(table[key] ?? pages?.[key] ?? key);
};
