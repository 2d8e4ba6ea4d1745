/*
 * One run of the client lasts until its last tab or the app is closed. A reload belongs to it, for the
 * browser's session storage lives on, and so does a tab that opens beside one that holds the lock.
 */
const key = "run";

export function markRun(): void {
  try {
    sessionStorage.setItem(key, "1");
  } catch {}
  // Held until the tab is closed. Pages served over plain http have no locks.
  navigator.locks?.request(key, { mode: "shared" }, () => new Promise(() => {})).catch(() => {});
}

/** Whether `markRun` was called in this run. */
export async function isSameRun(): Promise<boolean> {
  try {
    if (sessionStorage.getItem(key) !== null) return true;
  } catch {}
  const locks = await navigator.locks?.query().catch(() => undefined);
  return !!locks?.held?.some(({ name }) => name === key);
}
