import { isAndroidApp } from "./device";

/* Screen orientation and system bars. Browsers allow most of this only in full screen. Errors are ignored, because
   the player couldn't do anything about them. */

/** `lock` is missing in TypeScript's types, because Safari doesn't support it. */
type LockableOrientation = ScreenOrientation & { lock?(direction: string): Promise<void> };

export async function keepPortrait(): Promise<void> {
  try {
    if (isAndroidApp) {
      const { ScreenOrientation } = await import("@capacitor/screen-orientation");
      await ScreenOrientation.lock({ orientation: "portrait-primary" });
    } else await (screen.orientation as LockableOrientation).lock?.("portrait-primary");
  } catch {}
}

export async function allowRotation(): Promise<void> {
  try {
    if (isAndroidApp) {
      const { ScreenOrientation } = await import("@capacitor/screen-orientation");
      await ScreenOrientation.unlock();
    } else screen.orientation.unlock();
  } catch {}
}

/** Full screen in a phone's browser. The Android app only hides the status bar, not the navigation bar. */
export async function hideBars(): Promise<void> {
  try {
    if (isAndroidApp) {
      const { StatusBar } = await import("@capacitor/status-bar");
      await StatusBar.hide();
    } else if (matchMedia("(pointer: coarse)").matches) {
      await document.documentElement.requestFullscreen?.({ navigationUI: "hide" });
    }
  } catch {}
}

export async function showBars(): Promise<void> {
  try {
    if (isAndroidApp) {
      const { StatusBar } = await import("@capacitor/status-bar");
      await StatusBar.show();
    } else if (document.fullscreenElement) await document.exitFullscreen();
  } catch {}
}

/** Ends the full screen of an iframe, because dialogs of the client would be hidden behind it. */
export async function exitIframeFullscreen(): Promise<void> {
  try {
    if (document.fullscreenElement instanceof HTMLIFrameElement) await document.exitFullscreen();
  } catch {}
}

/**
 * Gives the status bar the colour of the page below it, so that they look like one surface. The page isn't extended
 * under the status bar, because it would no longer shrink when the keyboard opens.
 */
export async function colourStatusBar(colour: string): Promise<void> {
  const context = document.createElement("canvas").getContext("2d");
  if (!context) return;
  // The canvas converts colours such as "rgb(0 0 0)" to "#rrggbb".
  context.fillStyle = colour;
  const hex = String(context.fillStyle);
  let theme = document.querySelector<HTMLMetaElement>("meta[name=theme-color]");
  if (!theme) {
    theme = document.createElement("meta");
    theme.name = "theme-color";
    document.head.append(theme);
  }
  theme.content = hex;
  if (!isAndroidApp) return;
  try {
    const { StatusBar, Style } = await import("@capacitor/status-bar");
    await StatusBar.setBackgroundColor({ color: hex });
    await StatusBar.setStyle({ style: isDark(hex) ? Style.Dark : Style.Light });
  } catch {}
}

function isDark(hex: string): boolean {
  const [red = 0, green = 0, blue = 0] =
    hex.match(/[\da-f]{2}/gi)?.map((part) => Number.parseInt(part, 16)) ?? [];
  return red * 0.299 + green * 0.587 + blue * 0.114 < 140;
}
