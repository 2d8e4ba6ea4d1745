/*
 * Builds URLs and headers from the current site configuration. Without a base URL, the former
 * throws, while the headers fall back to an empty configuration.
 */
import { siteConfig } from "../siteState";
import type { ApiPath } from "./paths";
import { siteHeaders } from "./siteHeaders";

export const backOfficeUrl = (path: ApiPath | ""): string => {
  const base = siteConfig()?.baseUrl;
  if (!base) throw new Error("The site's URL isn't known yet");
  return base + path;
};

export const defaultHeaders = () => siteHeaders(siteConfig() ?? {});
