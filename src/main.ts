import "./platform/polyfills";
import "./theme/palette.css";
import "./theme/text.css";
import "./app/phone.css";
import { reloadOnNewRelease } from "./app/newRelease";
import { syncSiteBranding, updateStatusBarColour } from "./app/siteBranding";
import { startClient } from "./app/start";
import { staticBase } from "./core/staticFiles";
import { applyLanguage } from "./core/texts/language";
import { loadAppInfo } from "./platform/appInfo";
import { makeRoomForKeyboard } from "./platform/keyboard";
import { loadPreferences } from "./platform/preferences";
import { keepPortrait } from "./platform/screen";
import { showRememberedTheme } from "./theme/loader";

/**
 * Requests the site's data while React DOM is still loading, so nothing here may import a component. The code is in a
 * function, because WebKit considers a module with top-level `await` as ready before it has finished.
 */
const startApp = async () => {
  await Promise.all([loadPreferences(), loadAppInfo()]);
  reloadOnNewRelease();
  startClient();
  applyLanguage();
  syncSiteBranding();
  showRememberedTheme(staticBase()).then(updateStatusBarColour);
  keepPortrait();
  makeRoomForKeyboard();
  const { showClient } = await import("./app/showClient");
  showClient();
};

startApp().catch(retryLoading);
