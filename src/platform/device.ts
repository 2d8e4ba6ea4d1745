/** Capacitor adds its bridge to the page before any script runs. Browsers don't have it. */
export const isAndroidApp = "androidBridge" in globalThis;
