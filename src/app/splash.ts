import { writePreference } from "~/platform/preferences";

/** The splash belongs to the page itself: `index.html` draws it before any file has come. */
const splash = () => document.getElementById("splash") as HTMLElement;
const part = <Name extends "img" | "i" | "h1">(name: Name) =>
  splash().querySelector(name) as HTMLElementTagNameMap[Name];

/** Covers everything, or gives way in the frame in which there is something else to see. */
export const showSplash = (shown: boolean) => {
  splash().hidden = !shown;
};

/** Writes on the splash whose site it is. */
export const nameSplash = (title: string, logo: string | undefined) => {
  part("h1").textContent = title;
  if (logo) part("img").src = logo;
};

/** Lets the site's colours take the place of remembered ones, and remembers them for the next start. */
export const rememberSplash = () => {
  for (const name of ["background", "color", "--spinner"]) splash().style.removeProperty(name);
  const { backgroundImage, color } = getComputedStyle(splash());
  const spinner = getComputedStyle(part("i")).color;
  writePreference("splash", `background: ${backgroundImage}; color: ${color}; --spinner: ${spinner}`);
};
