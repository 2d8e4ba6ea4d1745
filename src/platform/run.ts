/*
 * One run of the client lasts until its last tab or the app is closed. A reload belongs to it, for the
 * browser's session storage lives on, and so does a tab that opens beside one that holds the lock.
 */
const key = "run";

/** What this tab keeps, also when the phone throws its page away. */
export function readSessionStorage(name: string): string | undefined {
  try {
    return sessionStorage.getItem(name) ?? undefined;
  } catch {
    return undefined;
  }
}

/** An absent value removes the name. */
export function writeSessionStorage(name: string, value: string | undefined): void {
  try {
    if (value === undefined) sessionStorage.removeItem(name);
    else sessionStorage.setItem(name, value);
  } catch {}
}

export function markRun(): void {
  writeSessionStorage(key, "1");
  // Held until the tab is closed. Pages served over plain http have no locks.
  navigator.locks?.request(key, { mode: "shared" }, () => new Promise(() => {})).catch(() => {});
}

/** Whether `markRun` was called in this run. */
export async function isSameRun(): Promise<boolean> {
  if (readSessionStorage(key)) return true;
  const locks = await navigator.locks?.query().catch(() => undefined);
  return !!locks?.held?.some(({ name }) => name === key);
}
