import { isAndroidApp } from "./device";

/*
 * Direction and bars of the screen. A browser allows most of this only in full screen and refuses the rest;
 * a refusal is nothing that a player could do something about, so it stays silent.
 */

/** `lock` is missing in TypeScript's own table since Safari has none. */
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

/** Full screen in a phone's browser; on Android the navigation bar stays. */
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

/** A page in a frame that fills the screen would hide what the client has to say. */
export async function exitIframeFullscreen(): Promise<void> {
  try {
    if (document.fullscreenElement instanceof HTMLIFrameElement) await document.exitFullscreen();
  } catch {}
}

/**
 * Gives the status bar the colour of what lies below it, so that page and bar look like one surface. A page
 * that really reached under the bar would no longer shrink for the keyboard.
 */
export async function colourStatusBar(colour: string): Promise<void> {
  const paint = document.createElement("canvas").getContext("2d");
  if (!paint) return;
  // The browser turns any notation into "#rrggbb".
  paint.fillStyle = colour;
  const hex = String(paint.fillStyle);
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
