import type { Page } from "playwright-core";

/** Collects what a player types and the site hands out, and finds where any of it was left behind. */
export function watchSecrets(page: Page, typed: string[]) {
  const secrets = new Set(typed);
  const log: string[] = [];
  page.on("console", (message) => log.push(message.text()));
  page.on("response", async (response) => {
    if (!/ajaxCSRFToken|fpw-verify-otp/.test(response.url())) return;
    const { data, resetToken } = await response.json().catch(() => ({}));
    for (const token of [data, resetToken]) if (typeof token === "string") secrets.add(token);
  });
  return async () => {
    const kept = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]));
    return [...secrets].filter((secret) => `${kept}\n${log.join("\n")}`.includes(secret));
  };
}
