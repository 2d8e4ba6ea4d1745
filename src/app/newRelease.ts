import { isAnyMutationPending } from "~/controls/useSiteMutation";

/** The server's page names this file as long as this release is the newest. */
const ownFile = new URL(import.meta.url).pathname;

/** Frames beside those in dialogs belong to services: the sign-in leaves one in the page that nobody sees. */
const inUseSelector =
  "[role=alertdialog], [role=dialog] iframe, textarea, input:not([type=checkbox], [type=radio])";

/** Something is being sent or has just been answered, a game runs, or a field in sight holds what somebody typed. */
const isInUse = () =>
  isAnyMutationPending() ||
  [...document.querySelectorAll<HTMLInputElement>(inUseSelector)].some(
    (element) => element.checkVisibility() && element.value !== "",
  );

/**
 * A new release takes the files of the old one away. So when a file can't be loaded, the new release comes: at once or,
 * where that would cost the player something, with "Retry". A network that wants a login first answers everything with
 * its own page: that is no release.
 */
export const reloadOnNewRelease = () =>
  addEventListener("vite:preloadError", async () => {
    if (isInUse()) return;
    const page = await fetch(import.meta.env.BASE_URL, { cache: "no-store" }).catch(() => undefined);
    const html = page?.ok ? await page.text() : "";
    if (html.includes("#splash") && !html.includes(ownFile) && !isInUse()) location.reload();
  });
