/** Capacitor puts its bridge on the page before any script runs; a browser has none. */
export const isAndroidApp = "androidBridge" in globalThis;
