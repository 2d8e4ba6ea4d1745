import { isAndroidApp } from "./device";

/** Version of the installed package, or of the build in a browser. */
export const appInfo = { version: __APP_VERSION__ };

export async function loadAppInfo(): Promise<void> {
  if (!isAndroidApp) return;
  try {
    const { App } = await import("@capacitor/app");
    appInfo.version = (await App.getInfo()).version;
  } catch {
    // Keeps the version of the build, because the package has the same version.
  }
}
