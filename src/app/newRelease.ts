import { isAnyMutationPending } from "~/controls/useSiteMutation";

/** The server's `index.html` contains this file name until a newer release replaces it. */
const currentReleaseFile = new URL(import.meta.url).pathname;

/** Only iframes in dialogs count, because others belong to services, such as the sign-in's invisible iframe. */
const inUseSelector =
  "[role=alertdialog], [role=dialog] iframe, textarea, input:not([type=checkbox], [type=radio])";

/** Whether a write request is pending, a message or an external page is open, or a visible field contains text. */
const isInUse = () =>
  isAnyMutationPending() ||
  [...document.querySelectorAll<HTMLInputElement>(inUseSelector)].some(
    (element) => element.checkVisibility() && element.value !== "",
  );

/**
 * Reloads the client if a file can't be loaded because a new release has replaced it, unless the player would lose
 * something. In that case, "Retry" checks again. The server's page has to contain "#splash", because networks with a
 * login page respond to every request with that page.
 */
export const reloadOnNewRelease = () =>
  addEventListener("vite:preloadError", async () => {
    if (isInUse()) return;
    const page = await fetch(import.meta.env.BASE_URL, { cache: "no-store" }).catch(() => undefined);
    const html = page?.ok ? await page.text() : "";
    if (html.includes("#splash") && !html.includes(currentReleaseFile) && !isInUse()) location.reload();
  });
