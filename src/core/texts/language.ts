import { readText, writeText } from "~/platform/preferences";
import { NoConnection } from "../api/failures";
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

const files = import.meta.glob<{ default: Record<string, string> }>("../../../assets/locale/*.json");

const deviceCode = () => {
  const code = navigator.language.slice(0, 2).toLowerCase().replace("in", "id");
  return ["en", "id", "th", "vi", "zh"].includes(code) ? code : "id";
};

/** The player's choice, else the site's first language, else the device's. */
export const currentLanguage = (): string | undefined =>
  readText("Language") ?? useSiteState.getState().common?.languages[0];

let lastAsked = "";
let guidesWanted = false;

const read = async (kind: "localization" | "guides", code: string) => {
  const file = await files[`../../../assets/locale/${kind}_${code}.json`]?.();
  if (!file) throw new Error(`No ${kind} in ${code}`);
  return file.default;
};

const load = async (code: string) => {
  const asked = [read("localization", code), guidesWanted ? read("guides", code) : undefined] as const;
  const [table, guides] = await Promise.all(asked);
  return { table, guides };
};

const isShown = (code: string) => {
  const shown = useTextTable.getState();
  return shown.code === code && Object.keys(shown.table).length > 0 && (!guidesWanted || !!shown.guides);
};

/** Shows the language that holds now. False: its texts can't be loaded, and those in use stay. */
export const applyLanguage = async (): Promise<boolean> => {
  const name = currentLanguage();
  const code = (name && codes[name]) ?? deviceCode();
  lastAsked = code;
  if (isShown(code)) return true;
  const loaded = await load(code).catch(() => undefined);
  // Of two quick choices the last one stays, whichever texts arrive first.
  if (lastAsked !== code) return true;
  if (!loaded) return false;
  useTextTable.setState((before) => ({
    code,
    table: loaded.table,
    guides: loaded.guides ?? (before.code === code ? before.guides : undefined),
  }));
  document.documentElement.lang = code;
  return true;
};

/** The long texts of information and guides, which no start carries. From then on each language comes with them. */
const loadGuideTexts = async (): Promise<void> => {
  guidesWanted = true;
  // Whoever changes the language meanwhile brings them in the new one.
  while (!useTextTable.getState().guides) if (!(await applyLanguage())) throw new NoConnection();
};

/** A page that shows such texts: `screenOf(() => withGuideTexts(import("…")), "…")` */
export const withGuideTexts = async <Page>(page: Promise<Page>): Promise<Page> =>
  (await Promise.all([page, loadGuideTexts()]))[0];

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
