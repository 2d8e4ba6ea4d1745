import { readPreference, writePreference } from "~/platform/preferences";
import { NetworkError } from "../api/errors";
import { useSiteState } from "../siteState";
import { deviceLanguage, fallbackLanguage, languages } from "./languages";
import { useTextTable } from "./texts";

const files = import.meta.glob<Record<string, string>>("../../../assets/locale/*.json", {
  import: "default",
});

/** The player's choice, else the site's first language, else the device's. */
export const currentLanguage = (): string =>
  readPreference("Language") ??
  useSiteState.getState().common?.languages[0] ??
  deviceLanguage(navigator.language) ??
  fallbackLanguage;

let lastAsked = "";

/** Texts that aren't loaded at the start. Once a page has needed them, every other language comes with them, too. */
type Later = "pages" | "guides";
const wanted = new Set<Later>();

const read = async (kind: "localization" | Later, code: string) => {
  const table = await files[`../../../assets/locale/${kind}_${code}.json`]?.();
  if (!table) throw new Error(`No ${kind} in ${code}`);
  return table;
};

const load = async (code: string) => {
  const later = (kind: Later) => (wanted.has(kind) ? read(kind, code) : undefined);
  const [table, pages, guides] = await Promise.all([
    read("localization", code),
    later("pages"),
    later("guides"),
  ]);
  return { table, pages, guides };
};

const isShown = (code: string) => {
  const shown = useTextTable.getState();
  return (
    shown.code === code && Object.keys(shown.table).length > 0 && [...wanted].every((kind) => shown[kind])
  );
};

/** Shows the language that holds now. False: its texts can't be loaded, and those in use stay. */
export const applyLanguage = async (): Promise<boolean> => {
  const code = languages[currentLanguage()]?.code ?? "id";
  lastAsked = code;
  if (isShown(code)) return true;
  const loaded = await load(code).catch(() => undefined);
  // Of two quick choices the last one stays, whichever texts arrive first.
  if (lastAsked !== code) return true;
  if (!loaded) return false;
  useTextTable.setState((before) => {
    const same = before.code === code ? before : undefined;
    const { table, pages = same?.pages, guides = same?.guides } = loaded;
    return { code, table, pages, guides };
  });
  document.documentElement.lang = code;
  return true;
};

/** Fails when they can't be loaded. */
export const loadTexts = async (kind: Later): Promise<void> => {
  wanted.add(kind);
  // A change of language meanwhile brings them in the new one, perhaps later: so look until they are there.
  while (!useTextTable.getState()[kind]) if (!(await applyLanguage())) throw new NetworkError();
};

/** What a page needs beside its code: `screenOf(() => withTexts("guides", import("…")), "…")` */
export const withTexts = async <Page>(kind: Later, page: Promise<Page>): Promise<Page> =>
  (await Promise.all([page, loadTexts(kind)]))[0];

/** False: its texts can't be loaded, and all stays as it was. */
export const chooseLanguage = async (name: string): Promise<boolean> => {
  const before = readPreference("Language");
  writePreference("Language", name);
  const shown = await applyLanguage();
  if (!shown) writePreference("Language", before);
  return shown;
};

/** Once the site's languages are known, its first one is remembered as if chosen. */
export const rememberSiteLanguage = () => {
  const first = useSiteState.getState().common?.languages[0];
  if (first && !readPreference("Language")) writePreference("Language", first);
};
