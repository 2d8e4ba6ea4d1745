import { siteConfig } from "../siteState";
import type { ApiPath } from "./paths";

export const backOfficeAddress = (path: ApiPath | ""): string => {
  const base = siteConfig()?.baseUrl;
  if (!base) throw new Error("The site's address is not known yet");
  return base + path;
};

/** The same for every request, whatever language the player reads and whether he is logged in. */
export const defaultHeaders = (): Record<string, string> => {
  const { siteCode = "", apiKey = "" } = siteConfig() ?? {};
  return {
    "is-mobile": "true",
    Accept: "application/json",
    "country-code": "my",
    "lang-code": "en",
    "l-state": "Yes",
    Authorization: "Yes",
    "d-key": siteCode,
    "x-api-key": apiKey,
    Platform: "apk",
  };
};
