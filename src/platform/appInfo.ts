import { onAndroid } from "./device";

/** The installed package's own data; in a browser what the build was given. */
export const appInfo = {
  name: import.meta.env.VITE_APP_NAME || "Demo",
  identifier: import.meta.env.VITE_APP_ID || "app.demo.client",
  version: __APP_VERSION__,
};

export async function loadAppInfo(): Promise<void> {
  if (!onAndroid) return;
  try {
    const { App } = await import("@capacitor/app");
    const { name, id, version } = await App.getInfo();
    Object.assign(appInfo, { name, identifier: id, version });
  } catch {
    // The build's own values are the same ones.
  }
}
