import { create } from "zustand";
import type { CommonViewData } from "./records/commonViewData";
import type { ProviderSettings } from "./records/providerSettings";
import type { SiteConfig } from "./records/siteConfig";
import { absoluteUrl } from "./settings";

type SiteState = { config?: SiteConfig; common?: CommonViewData; providers: ProviderSettings };

/** What the site tells of itself. */
export const useSiteState = create<SiteState>()(() => ({ providers: { wallets: [] } }));

export const siteConfig = () => useSiteState.getState().config;
export const siteCommon = () => useSiteState.getState().common;

/** Makes an address whole that the site has written. */
export const siteAddress = (address: string | undefined) => absoluteUrl(address, siteConfig()?.server);

/** Whether an address lies on the back office's own server. */
export const isBackOfficeUrl = (address: string): boolean => {
  try {
    return new URL(address).host === new URL(siteConfig()?.baseUrl ?? "").host;
  } catch {
    return false;
  }
};

/** Name of the site's template: it decides what a page holds. */
export const useTemplate = () => useSiteState(({ config }) => config?.siteTemplateName ?? "");
