import { isAnyMutationPending } from "~/controls/useSiteMutation";

/** The server's `index.html` contains this file name until a newer release replaces it. */
const currentReleaseFile = new URL(import.meta.url).pathname;

/**
 * Elements whose content a reload would discard. Iframes outside of dialogs don't count, because they belong to
 * services, such as the invisible iframe of the sign-in.
 */
const inUseSelector =
  "[role=alertdialog], [role=dialog] iframe, textarea, input:not([type=checkbox], [type=radio])";

/** Whether a write request is pending, a message or an external page is open, or a visible field contains text. */
const isInUse = () =>
  isAnyMutationPending() ||
  [...document.querySelectorAll<HTMLInputElement>(inUseSelector)].some(
    (element) => element.checkVisibility() && element.value !== "",
  );

/**
 * Reloads the client if a new release has replaced a file that the client needs. If the player would lose something,
 * the page stays, and "Retry" checks again. Some networks respond to every request with their own login page, so the
 * response has to contain "#splash".
 */
export const reloadOnNewRelease = () =>
  addEventListener("vite:preloadError", async () => {
    if (isInUse()) return;
    const page = await fetch(import.meta.env.BASE_URL, { cache: "no-store" }).catch(() => undefined);
    const html = page?.ok ? await page.text() : "";
    if (html.includes("#splash") && !html.includes(currentReleaseFile) && !isInUse()) location.reload();
  });
