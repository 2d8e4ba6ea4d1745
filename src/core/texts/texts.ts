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
  /** Those of the start. */
  table: Table;
  /** Texts of the pages behind the start, which `screenOf` waits for. */
  pages?: Table;
  /** The long ones of information and guides. Only a page that has loaded them may show them. */
  guides?: Table;
};

/** The texts of the language in use. The root of the client renders again when they change. */
export const useTextTable = create<Texts>()(() => ({ code: "en", table: {} }));

/** The site's title; before it has answered, the one it had last time. */
export const siteTitle = () =>
  useSiteState.getState().common?.settings.webTitle ?? readPreference("web_title") ?? settings.appName;

/** One site has its own wording of its eighth term. */
const ownWording = (key: TextKey): TextKey =>
  key === "termsSectionAns8" &&
  settings.termsSite &&
  useSiteState.getState().config?.siteCode === settings.termsSite
    ? "termsSectionAns8Site"
    : key;

const lookUp = (key: TextKey): string => {
  const { table, pages, guides } = useTextTable.getState();
  const own = ownWording(key);
  return table[own] ?? pages?.[own] ?? guides?.[own] ?? key;
};

const fill = (text: string) => text.replaceAll("AppName", siteTitle);

/** A text of ours. Names in braces are replaced: t("Hello {name}", { name }). */
export const t = (key: TextKey, values: Record<string, string | number> = {}): string =>
  fill(lookUp(key)).replace(/\{(\w+)\}/g, (place, name: string) => String(values[name] ?? place));

/**
 * A text of the back office: translated where we know it, else as it came, but for its tags. Guides explain words, they
 * don't translate them.
 */
export const localised = (message = ""): string => {
  const text = htmlToText(message);
  const key = !text || text === "null" ? "Something went wrong!" : text;
  const { table, pages } = useTextTable.getState();
  return fill(table[key] ?? pages?.[key] ?? key);
};
