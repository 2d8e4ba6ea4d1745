import { create } from "zustand";
import { readText } from "~/platform/preferences";
import type english from "../../../assets/locale/localization_en.json";
import { settings } from "../settings";
import { useSiteState } from "../siteState";

export type TextKey = keyof typeof english;
type Table = Partial<Record<string, string>>;

/** The one table of the language in use. The root of the client renders again when it changes. */
export const useTextTable = create<{ code: string; table: Table }>()(() => ({ code: "en", table: {} }));

/** The site's title; before it has answered, the one it had last time. */
export const siteTitle = () =>
  useSiteState.getState().common?.settings.webTitle ?? readText("web_title") ?? settings.appName;

const lookUp = (key: string): string => {
  const { table } = useTextTable.getState();
  // One site has its own wording of its eighth term.
  const ownTerm =
    key === "termsSectionAns8" &&
    !!settings.termsSite &&
    useSiteState.getState().config?.siteCode === settings.termsSite;
  return (ownTerm ? table.termsSectionAns8Site : undefined) ?? table[key] ?? key;
};

const fill = (text: string) => text.replaceAll("AppName", siteTitle);

/** A text of ours. Names in braces are replaced: t("Hello {name}", { name }). */
export const t = (key: TextKey, values: Record<string, string | number> = {}): string =>
  fill(lookUp(key)).replace(/\{(\w+)\}/g, (place, name: string) => String(values[name] ?? place));

/** A text of the back office: translated where we know it, else as it came. */
export const localised = (message: string | undefined): string => {
  const key = message?.trim();
  return fill(lookUp(!key || key === "null" ? "Something went wrong!" : key));
};
