import { isAndroidApp } from "./device";

/** Version of the installed package, or of the build in a browser. */
export const appInfo = { version: __APP_VERSION__ };

export async function loadAppInfo(): Promise<void> {
  if (!isAndroidApp) return;
  try {
    const { App } = await import("@capacitor/app");
    appInfo.version = (await App.getInfo()).version;
  } catch {
    // Keep the version of the build, which is the same.
  }
}
