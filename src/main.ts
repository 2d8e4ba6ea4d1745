import "./platform/polyfills";
import "./theme/palette.css";
import "./theme/text.css";
import "./app/phone.css";
import { reloadOnNewRelease } from "./app/newRelease";
import { matchStatusBar, syncSiteBranding } from "./app/siteLook";
import { startClient } from "./app/start";
import { staticBase } from "./core/staticFiles";
import { applyLanguage } from "./core/texts/language";
import { loadAppInfo } from "./platform/appInfo";
import { makeRoomForKeyboard } from "./platform/keyboard";
import { loadPreferences } from "./platform/preferences";
import { keepPortrait } from "./platform/screen";
import { showRememberedTheme } from "./theme/loader";

/**
 * Asks the site and reads its answers while React is still on its way: nothing here may import a component. All in a
 * function, for WebKit takes a module that awaits at its top level for ready before it has run.
 */
const startInOrder = async () => {
  await Promise.all([loadPreferences(), loadAppInfo()]);
  reloadOnNewRelease();
  startClient();
  applyLanguage();
  syncSiteBranding();
  showRememberedTheme(staticBase()).then(matchStatusBar);
  keepPortrait();
  makeRoomForKeyboard();
  const { showClient } = await import("./app/showClient");
  showClient();
};

startInOrder().catch(loadAnew);
