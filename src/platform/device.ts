/** Capacitor puts its bridge on the page before any script runs; a browser has none. */
export const onAndroid = "androidBridge" in globalThis;
