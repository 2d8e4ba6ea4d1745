/* A run of the client lasts until its last tab or the app is closed. After a reload it is still the same run,
   because session storage is kept. A new tab belongs to the run if another tab holds the lock. */
const key = "run";

/** Session storage belongs to this tab. It is kept even if the phone unloads the page. */
export function readSessionStorage(name: string): string | undefined {
  try {
    return sessionStorage.getItem(name) ?? undefined;
  } catch {
    return undefined;
  }
}

/** `undefined` removes the entry. */
export function writeSessionStorage(name: string, value: string | undefined): void {
  try {
    if (value === undefined) sessionStorage.removeItem(name);
    else sessionStorage.setItem(name, value);
  } catch {}
}

export function markClientRun(): void {
  writeSessionStorage(key, "1");
  // The lock is held until the page is closed or reloaded. After a reload, `restoreLogin` requests it again. Pages
  // served over plain HTTP have no `navigator.locks`.
  navigator.locks?.request(key, { mode: "shared" }, () => new Promise(() => {})).catch(() => {});
}

/** Whether `markClientRun` was called in this run. */
export async function isSameClientRun(): Promise<boolean> {
  if (readSessionStorage(key)) return true;
  const locks = await navigator.locks?.query().catch(() => undefined);
  return !!locks?.held?.some(({ name }) => name === key);
}
