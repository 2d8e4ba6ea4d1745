/** The page names this file as long as this release is the one on the server. */
const ownFile = new URL(import.meta.url).pathname;

/** A new release takes the files of the old one away: whoever then opens a page gets the new release. */
export const followReleases = () =>
  addEventListener("vite:preloadError", async () => {
    const page = await fetch(import.meta.env.BASE_URL, { cache: "no-store" }).catch(() => undefined);
    if (page?.ok && !(await page.text()).includes(ownFile)) location.reload();
  });
