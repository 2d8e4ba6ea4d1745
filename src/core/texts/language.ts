import { readText, writeText } from "~/platform/preferences";
import { settings } from "../settings";
import { useSiteState } from "../siteState";
import { useTextTable } from "./texts";

const codes: Record<string, string> = {
  English: "en",
  Indonesian: "id",
  Thailand: "th",
  Malaysia: settings.hongKong ? "zh" : "ms",
  Vietnam: "vi",
  China: "zh",
  Mandarin: "zh",
};

export const languageNames = Object.keys(codes);

const tables = import.meta.glob<{ default: Record<string, string> }>(
  "../../../assets/locale/localization_*.json",
);

const deviceCode = () => {
  const code = navigator.language.slice(0, 2).toLowerCase().replace("in", "id");
  return ["en", "id", "th", "vi", "zh"].includes(code) ? code : "id";
};

/** The player's choice, else the site's first language, else the device's. */
export const currentLanguage = (): string | undefined =>
  readText("Language") ?? useSiteState.getState().common?.languages[0];

let lastAsked = "";

const load = async (code: string) => {
  const table = await tables[`../../../assets/locale/localization_${code}.json`]?.();
  // Of two quick choices the last one stays, whichever table arrives first.
  if (!table || lastAsked !== code) return;
  useTextTable.setState({ code, table: table.default });
  document.documentElement.lang = code;
};

/** Shows the language that holds now. A table that can't be loaded leaves the one in use. */
export const applyLanguage = async () => {
  const name = currentLanguage();
  const code = (name && codes[name]) ?? deviceCode();
  lastAsked = code;
  if (useTextTable.getState().code === code && Object.keys(useTextTable.getState().table).length > 0) return;
  await load(code).catch(() => {});
};

export const chooseLanguage = (name: string) => {
  writeText("Language", name);
  return applyLanguage();
};

/** Once the site's languages are known, its first one is remembered as if chosen. */
export const rememberSiteLanguage = () => {
  const first = useSiteState.getState().common?.languages[0];
  if (first && !readText("Language")) writeText("Language", first);
};
