import { useSiteState } from "~/core/siteState";
import { staticBase, staticFile } from "~/core/staticFiles";
import { siteTitle } from "~/core/texts/texts";
import { readPreference } from "~/platform/preferences";
import { colourStatusBar } from "~/platform/screen";
import { isThemeRemembered, showRememberedTheme, showTheme } from "~/theme/loader";
import { setSplashBranding } from "./splash";

const logoUrl = ({ common }: ReturnType<typeof useSiteState.getState>): string | undefined => {
  const file = common ? common.settings.logo : readPreference("mobile_logo");
  return file && staticFile("/ImageFile/", file);
};

/** URL of the site's logo. Until the site's data has loaded, this is the logo of the last visit. */
export const useSiteLogo = () => useSiteState(logoUrl);

/** Gives the device's status bar the colour of the header. */
export const updateStatusBarColour = () => {
  const header = getComputedStyle(document.documentElement).getPropertyValue("--header-bar-color");
  return colourStatusBar(header);
};

/**
 * Shows the site's theme. The theme number in the site's data has priority over the site's record, which may be
 * outdated. Without the site's data, for example during maintenance, the theme of the last visit is used.
 */
export const showSiteTheme = async () => {
  const { config, common } = useSiteState.getState();
  if (!common && isThemeRemembered()) await showRememberedTheme(staticBase());
  else
    await showTheme({
      template: config?.siteTemplateName,
      theme: common?.themeNumber ?? config?.theme,
      site: config?.siteCode,
      staticBase: staticBase(),
    });
  return updateStatusBarColour();
};

const showSiteName = () => {
  document.title = siteTitle();
  setSplashBranding(siteTitle(), logoUrl(useSiteState.getState()));
};

/** Keeps the title of the browser tab, the splash screen and the theme in sync with the site's data. */
export const syncSiteBranding = () => {
  showSiteName();
  useSiteState.subscribe(({ common }, before) => {
    if (!common || common === before.common) return;
    showSiteName();
    void showSiteTheme();
  });
};
