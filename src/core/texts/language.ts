import { readPreference, writePreference } from "~/platform/preferences";
import { NetworkError } from "../api/errors";
import { useSiteState } from "../siteState";
import { deviceLanguage, fallbackLanguage, languages } from "./languages";
import { useTextTable } from "./texts";

const files = import.meta.glob<Record<string, string>>("../../../assets/locale/*.json", {
  import: "default",
});

/** The player's choice, or else the site's first language, the device's language or the fallback. */
export const currentLanguage = (): string =>
  readPreference("Language") ??
  useSiteState.getState().common?.languages[0] ??
  deviceLanguage(navigator.language) ??
  fallbackLanguage;

let lastRequested = "";

/** Translations that are loaded when a page needs them. After that, each change of the language loads them as well. */
type LazyTable = "pages" | "guides";
const neededTables = new Set<LazyTable>();

const readTable = async (kind: "localization" | LazyTable, code: string) => {
  const table = await files[`../../../assets/locale/${kind}_${code}.json`]?.();
  if (!table) throw new Error(`No ${kind} in ${code}`);
  return table;
};

const loadTables = async (code: string) => {
  const readIfNeeded = (kind: LazyTable) => (neededTables.has(kind) ? readTable(kind, code) : undefined);
  const [table, pages, guides] = await Promise.all([
    readTable("localization", code),
    readIfNeeded("pages"),
    readIfNeeded("guides"),
  ]);
  return { table, pages, guides };
};

const isLanguageShown = (code: string) => {
  const shown = useTextTable.getState();
  return (
    shown.code === code &&
    Object.keys(shown.table).length > 0 &&
    [...neededTables].every((kind) => shown[kind])
  );
};

/** Loads and shows the current language. Returns `false` if that fails, and the previous translations stay. */
export const applyLanguage = async (): Promise<boolean> => {
  const code = languages[currentLanguage()]?.code ?? "id";
  lastRequested = code;
  if (isLanguageShown(code)) return true;
  const loaded = await loadTables(code).catch(() => undefined);
  // If the language changes again during the request, the last choice wins.
  if (lastRequested !== code) return true;
  if (!loaded) return false;
  useTextTable.setState((before) => {
    const same = before.code === code ? before : undefined;
    const { table, pages = same?.pages, guides = same?.guides } = loaded;
    return { code, table, pages, guides };
  });
  document.documentElement.lang = code;
  return true;
};

/** Rejects if the translations can't be loaded. */
export const loadTexts = async (kind: LazyTable): Promise<void> => {
  neededTables.add(kind);
  // If the language changes during the request, `applyLanguage` resolves before the new translations have loaded. In
  // that case, it is called again.
  while (!useTextTable.getState()[kind]) if (!(await applyLanguage())) throw new NetworkError();
};

/** Loads a page together with its translations: `screenOf(() => withTexts("guides", import("…")), "…")` */
export const withTexts = async <Page>(kind: LazyTable, page: Promise<Page>): Promise<Page> =>
  (await Promise.all([page, loadTexts(kind)]))[0];

/** Returns `false` and keeps the previous language if the new one can't be loaded. */
export const chooseLanguage = async (name: string): Promise<boolean> => {
  const before = readPreference("Language");
  writePreference("Language", name);
  const shown = await applyLanguage();
  if (!shown) writePreference("Language", before);
  return shown;
};

/** Stores the site's first language as if the player had chosen it, unless a language is stored already. */
export const rememberSiteLanguage = () => {
  const first = useSiteState.getState().common?.languages[0];
  if (first && !readPreference("Language")) writePreference("Language", first);
};
