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

const load = (code: string) =>
  tables[`../../../assets/locale/localization_${code}.json`]?.().catch(() => undefined);

/** Shows the language that holds now. False: its table can't be loaded, and the one in use stays. */
export const applyLanguage = async (): Promise<boolean> => {
  const name = currentLanguage();
  const code = (name && codes[name]) ?? deviceCode();
  lastAsked = code;
  if (useTextTable.getState().code === code && Object.keys(useTextTable.getState().table).length > 0)
    return true;
  const loaded = await load(code);
  // Of two quick choices the last one stays, whichever table arrives first.
  if (lastAsked !== code) return true;
  if (!loaded) return false;
  useTextTable.setState({ code, table: loaded.default });
  document.documentElement.lang = code;
  return true;
};

/** False: its texts can't be loaded, and all stays as it was. */
export const chooseLanguage = async (name: string): Promise<boolean> => {
  const before = readText("Language");
  writeText("Language", name);
  const shown = await applyLanguage();
  if (!shown) writeText("Language", before);
  return shown;
};

/** Once the site's languages are known, its first one is remembered as if chosen. */
export const rememberSiteLanguage = () => {
  const first = useSiteState.getState().common?.languages[0];
  if (first && !readText("Language")) writeText("Language", first);
};
