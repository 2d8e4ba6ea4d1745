import type { SiteConfig } from "../records/siteConfig";

/** Headers of every request to the back office. They don't depend on the player's language or login. */
export const siteHeaders = ({ siteCode = "", apiKey = "" }: Partial<SiteConfig>): Record<string, string> => ({
  "is-mobile": "true",
  Accept: "application/json",
  "country-code": "my",
  "lang-code": "en",
  "l-state": "Yes",
  Authorization: "Yes",
  "d-key": siteCode,
  "x-api-key": apiKey,
  Platform: "apk",
});

export const withJson = (headers: Record<string, string>) => ({
  ...headers,
  "Content-Type": "application/json",
});
