import { onAndroid } from "./device";

/*
 * Direction and bars of the screen. A browser allows most of this only in full screen and refuses the rest;
 * a refusal is nothing that a player could do something about, so it stays silent.
 */

/** `lock` is missing in TypeScript's own table since Safari has none. */
type LockableOrientation = ScreenOrientation & { lock?(direction: string): Promise<void> };

export async function keepPortrait(): Promise<void> {
  try {
    if (onAndroid) {
      const { ScreenOrientation } = await import("@capacitor/screen-orientation");
      await ScreenOrientation.lock({ orientation: "portrait-primary" });
    } else await (screen.orientation as LockableOrientation).lock?.("portrait-primary");
  } catch {}
}

export async function allowRotation(): Promise<void> {
  try {
    if (onAndroid) {
      const { ScreenOrientation } = await import("@capacitor/screen-orientation");
      await ScreenOrientation.unlock();
    } else screen.orientation.unlock();
  } catch {}
}

/** Full screen in a phone's browser; on Android the navigation bar stays. */
export async function hideBars(): Promise<void> {
  try {
    if (onAndroid) {
      const { StatusBar } = await import("@capacitor/status-bar");
      await StatusBar.hide();
      setBarHeight(0);
    } else if (matchMedia("(pointer: coarse)").matches) {
      await document.documentElement.requestFullscreen?.({ navigationUI: "hide" });
    }
  } catch {}
}

export async function showBars(): Promise<void> {
  try {
    if (onAndroid) {
      const { StatusBar } = await import("@capacitor/status-bar");
      await StatusBar.show();
      setBarHeight((await StatusBar.getInfo()).height);
    } else if (document.fullscreenElement) await document.exitFullscreen();
  } catch {}
}

/** Lets the page shine through the status bar, whose signs then suit what lies below. */
export async function clearStatusBar(below: "dark" | "light"): Promise<void> {
  if (!onAndroid) return;
  try {
    const { StatusBar, Style } = await import("@capacitor/status-bar");
    await StatusBar.setOverlaysWebView({ overlay: true });
    await StatusBar.setStyle({ style: below === "dark" ? Style.Dark : Style.Light });
    setBarHeight((await StatusBar.getInfo()).height);
  } catch {}
}

/** Older web views count only a notch into `env(safe-area-inset-top)`, not the status bar. */
function setBarHeight(height: number): void {
  document.documentElement.style.setProperty("--status-bar-height", `${height}px`);
}
