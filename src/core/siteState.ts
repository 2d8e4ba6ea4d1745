import { create } from "zustand";
import type { CommonViewData } from "./records/commonViewData";
import type { ProviderSettings } from "./records/providerSettings";
import type { SiteConfig } from "./records/siteConfig";

type SiteState = { config?: SiteConfig; common?: CommonViewData; providers: ProviderSettings };

/** What the site tells of itself. */
export const useSiteState = create<SiteState>()(() => ({ providers: { wallets: [] } }));

export const siteConfig = () => useSiteState.getState().config;
export const siteCommon = () => useSiteState.getState().common;

/** Name of the site's template: it decides what a page holds. */
export const useTemplate = () => useSiteState(({ config }) => config?.siteTemplateName ?? "");
