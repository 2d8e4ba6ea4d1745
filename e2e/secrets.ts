import type { Page } from "playwright-core";

/**
 * Collects `typedSecrets` and the tokens that the site sends. The returned function lists the secrets that are in the
 * browser's storage or in the console.
 */
export function trackSecrets(page: Page, typedSecrets: string[]) {
  const secrets = new Set(typedSecrets);
  const log: string[] = [];
  page.on("console", (message) => log.push(message.text()));
  page.on("response", async (response) => {
    if (!/ajaxCSRFToken|fpw-verify-otp/.test(response.url())) return;
    const { data, resetToken } = await response.json().catch(() => ({}));
    for (const token of [data, resetToken]) if (typeof token === "string") secrets.add(token);
  });
  return async () => {
    const stored = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]));
    return [...secrets].filter((secret) => `${stored}\n${log.join("\n")}`.includes(secret));
  };
}
