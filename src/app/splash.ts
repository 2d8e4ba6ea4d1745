import { writePreference } from "~/platform/preferences";

/** The splash screen is part of `index.html`, so that it is visible before any file has loaded. */
const splash = () => document.getElementById("splash") as HTMLElement;
const splashElement = <Name extends "img" | "i" | "h1">(name: Name) =>
  splash().querySelector(name) as HTMLElementTagNameMap[Name];

export const setSplashVisible = (shown: boolean) => {
  splash().hidden = !shown;
};

export const setSplashBranding = (title: string, logo: string | undefined) => {
  splashElement("h1").textContent = title;
  if (logo) splashElement("img").src = logo;
};

/**
 * Removes the colours of the last visit, so that the theme's colours apply, and stores the new colours for the next
 * start.
 */
export const saveSplashColours = () => {
  for (const name of ["background", "color", "--spinner"]) splash().style.removeProperty(name);
  const { backgroundImage, color } = getComputedStyle(splash());
  const spinner = getComputedStyle(splashElement("i")).color;
  writePreference("splash", `background: ${backgroundImage}; color: ${color}; --spinner: ${spinner}`);
};
