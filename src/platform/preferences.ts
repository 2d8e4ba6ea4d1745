import { isAndroidApp } from "./device";

/**
 * Settings that are kept when the client is closed. On Android, `memory` contains all of them. In a browser, it only
 * contains what local storage refuses, for example in a private window or if the disk is full.
 */
const memory = new Map<string, string>();

/** On Android, reads all settings once, before the first screen. */
export async function loadPreferences(): Promise<void> {
  if (!isAndroidApp) return;
  try {
    const { Preferences } = await import("@capacitor/preferences");
    const { keys } = await Preferences.keys();
    const values = await Promise.all(keys.map((key) => Preferences.get({ key })));
    for (const [i, key] of keys.entries()) {
      const value = values[i]?.value;
      if (value != null) memory.set(key, value);
    }
  } catch {
    // Starting without saved settings is better than not starting at all.
  }
}

export function readPreference(key: string): string | undefined {
  const value = memory.get(key);
  if (value !== undefined || isAndroidApp) return value;
  try {
    return localStorage.getItem(key) ?? undefined;
  } catch {
    return undefined;
  }
}

/** `undefined` removes the key. */
export function writePreference(key: string, value: string | undefined): void {
  if (isAndroidApp) writeNatively(key, value);
  else memory.delete(key);
  // On Android, only `index.html` reads this copy, because it renders before the native storage could respond.
  try {
    if (value === undefined) localStorage.removeItem(key);
    else localStorage.setItem(key, value);
  } catch {
    if (value !== undefined) memory.set(key, value);
  }
}

/** Tabs share their settings. `listener` is called when another tab has changed `key`. */
export function onChangeInOtherTab(key: string, listener: () => void): void {
  addEventListener("storage", (event) => {
    if (event.key === key) listener();
  });
  // A page in the back/forward cache gets no `storage` events, so the value is compared when the page is shown again.
  let valueWhenHidden: string | undefined;
  addEventListener("pagehide", () => {
    valueWhenHidden = readPreference(key);
  });
  addEventListener("pageshow", ({ persisted }) => {
    if (persisted && readPreference(key) !== valueWhenHidden) listener();
  });
}

function writeNatively(key: string, value: string | undefined): void {
  if (value === undefined) memory.delete(key);
  else memory.set(key, value);
  import("@capacitor/preferences")
    .then(({ Preferences }) =>
      value === undefined ? Preferences.remove({ key }) : Preferences.set({ key, value }),
    )
    .catch(() => {});
}

export function readFlag(key: string): boolean | undefined {
  const value = readPreference(key);
  return value === "true" ? true : value === "false" ? false : undefined;
}

export const writeFlag = (key: string, value: boolean | undefined) =>
  writePreference(key, value === undefined ? undefined : String(value));
