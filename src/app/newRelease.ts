/** The page names this file as long as this release is the one on the server. */
const ownFile = new URL(import.meta.url).pathname;

/**
 * A new release takes the files of the old one away: whoever then opens a page gets the new release. Not the page of
 * a network that wants a login first, which answers everything.
 */
export const followReleases = () =>
  addEventListener("vite:preloadError", async () => {
    const page = await fetch(import.meta.env.BASE_URL, { cache: "no-store" }).catch(() => undefined);
    const html = page?.ok ? await page.text() : "";
    if (html.includes("#splash") && !html.includes(ownFile)) location.reload();
  });
