/*
 * One run of the client lasts until its tab or the app is closed; a reload belongs to it. The browser's
 * session storage lives exactly that long, on Android too.
 */
const key = "run";

export function markRun(): void {
  try {
    sessionStorage.setItem(key, "1");
  } catch {}
}

/** Whether `markRun` was called in this run. */
export function isSameRun(): boolean {
  try {
    return sessionStorage.getItem(key) !== null;
  } catch {
    return false;
  }
}
