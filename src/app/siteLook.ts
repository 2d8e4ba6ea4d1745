import { useSiteState } from "~/core/siteState";
import { staticBase, staticFile } from "~/core/staticFiles";
import { siteTitle } from "~/core/texts/texts";
import { readPreference } from "~/platform/preferences";
import { colourStatusBar } from "~/platform/screen";
import { isThemeRemembered, showRememberedTheme, showTheme } from "~/theme/loader";
import { nameSplash } from "./splash";

const logoIn = ({ common }: ReturnType<typeof useSiteState.getState>): string | undefined => {
  const file = common ? common.settings.logo : readPreference("mobile_logo");
  return file && staticFile("/ImageFile/", file);
};

/** Address of the site's logo; before the site has answered, of the one it had last time. */
export const useSiteLogo = () => useSiteState(logoIn);

/** The device's status bar continues the header. */
export const matchStatusBar = () => {
  const header = getComputedStyle(document.documentElement).getPropertyValue("--header-bar-color");
  return colourStatusBar(header);
};

/**
 * The site's own colours. Its theme number decides; without one, what its configuration says, which may be out of date:
 * a site under maintenance, which tells no number, keeps the colours that it had last time.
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
  return matchStatusBar();
};

const nameSite = () => {
  document.title = siteTitle();
  nameSplash(siteTitle(), logoIn(useSiteState.getState()));
};

/** Title of the browser's tab, splash and colours follow what the site tells of itself. */
export const syncSiteBranding = () => {
  nameSite();
  useSiteState.subscribe(({ common }, before) => {
    if (!common || common === before.common) return;
    nameSite();
    void showSiteTheme();
  });
};
