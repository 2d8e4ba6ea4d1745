import { isAnythingUnderWay } from "~/controls/useChange";

/** The page names this file as long as this release is the one on the server. */
const ownFile = new URL(import.meta.url).pathname;

const held = "[role=alertdialog], iframe, textarea, input:not([type=checkbox], [type=radio])";

/** Something is being sent or has just been answered, a game runs, or a field in sight holds what somebody typed. */
const isInUse = () =>
  isAnythingUnderWay() ||
  [...document.querySelectorAll<HTMLInputElement>(held)].some(
    (element) => element.checkVisibility() && element.value !== "",
  );

/**
 * A new release takes the files of the old one away: whoever then opens a page gets the new release, at once or, where
 * that would cost him something, with "Retry". Not the page of a network that wants a login first, which answers
 * everything.
 */
export const followReleases = () =>
  addEventListener("vite:preloadError", async () => {
    if (isInUse()) return;
    const page = await fetch(import.meta.env.BASE_URL, { cache: "no-store" }).catch(() => undefined);
    const html = page?.ok ? await page.text() : "";
    if (html.includes("#splash") && !html.includes(ownFile) && !isInUse()) location.reload();
  });
