import { create } from "zustand";
import type { CommonViewData } from "./records/commonViewData";
import type { ProviderSettings } from "./records/providerSettings";
import type { SiteConfig } from "./records/siteConfig";
import { absoluteUrl } from "./settings";

type SiteState = { config?: SiteConfig; common?: CommonViewData; providers: ProviderSettings };

/**
 * The site's record in the configuration database, its settings from the back office (`common`), and the provider
 * settings.
 */
export const useSiteState = create<SiteState>()(() => ({ providers: { wallets: [] } }));

export const siteConfig = () => useSiteState.getState().config;
export const commonViewData = () => useSiteState.getState().common;

/** Resolves a URL from the site's data, which may be relative to the back office's host. */
export const absoluteSiteUrl = (url: string | undefined) => absoluteUrl(url, siteConfig()?.server);

export const isBackOfficeUrl = (url: string): boolean => {
  try {
    return new URL(url).host === new URL(siteConfig()?.baseUrl ?? "").host;
  } catch {
    return false;
  }
};

/** Returns the name of the site's template, which determines the layout. */
export const useTemplate = () => useSiteState(({ config }) => config?.siteTemplateName ?? "");
