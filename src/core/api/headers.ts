import { siteConfig } from "../siteState";
import type { ApiPath } from "./paths";
import { siteHeaders } from "./siteHeaders";

export const backOfficeAddress = (path: ApiPath | ""): string => {
  const base = siteConfig()?.baseUrl;
  if (!base) throw new Error("The site's address is not known yet");
  return base + path;
};

export const defaultHeaders = () => siteHeaders(siteConfig() ?? {});
