import { isAndroidApp } from "./device";

/** The version of the installed package; in a browser that of the build. */
export const appInfo = { version: __APP_VERSION__ };

export async function loadAppInfo(): Promise<void> {
  if (!isAndroidApp) return;
  try {
    const { App } = await import("@capacitor/app");
    appInfo.version = (await App.getInfo()).version;
  } catch {
    // The build's own version stays: it is the same one.
  }
}
