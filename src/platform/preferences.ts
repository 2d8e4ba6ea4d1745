import { isAndroidApp } from "./device";

/**
 * Settings that outlive the app. Reads are immediate. `kept` holds everything on Android, and in a browser
 * only what its storage refuses: a private window, a full disk.
 */
const kept = new Map<string, string>();

/** Android: read once, before the first screen. */
export async function loadPreferences(): Promise<void> {
  if (!isAndroidApp) return;
  try {
    const { Preferences } = await import("@capacitor/preferences");
    const { keys } = await Preferences.keys();
    const values = await Promise.all(keys.map((key) => Preferences.get({ key })));
    for (const [i, key] of keys.entries()) {
      const value = values[i]?.value;
      if (value != null) kept.set(key, value);
    }
  } catch {
    // A start without remembered settings is better than none.
  }
}

export function readPreference(key: string): string | undefined {
  const value = kept.get(key);
  if (value !== undefined || isAndroidApp) return value;
  try {
    return localStorage.getItem(key) ?? undefined;
  } catch {
    return undefined;
  }
}

/** An absent value removes the key. */
export function writePreference(key: string, value: string | undefined): void {
  if (isAndroidApp) writeNatively(key, value);
  else kept.delete(key);
  // On Android only `index.html` reads this copy: it paints before the device could answer.
  try {
    if (value === undefined) localStorage.removeItem(key);
    else localStorage.setItem(key, value);
  } catch {
    if (value !== undefined) kept.set(key, value);
  }
}

/** Tabs of a browser share their settings: `listener` is called when another tab has changed this one. */
export function onChangeInOtherTab(key: string, listener: () => void): void {
  addEventListener("storage", (event) => {
    if (event.key === key) listener();
  });
  // A page that the browser keeps for its back button hears nothing meanwhile, so it compares when it is shown again.
  let atLeaving: string | undefined;
  addEventListener("pagehide", () => {
    atLeaving = readPreference(key);
  });
  addEventListener("pageshow", ({ persisted }) => {
    if (persisted && readPreference(key) !== atLeaving) listener();
  });
}

function writeNatively(key: string, value: string | undefined): void {
  if (value === undefined) kept.delete(key);
  else kept.set(key, value);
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
