import "./platform/standIns";
import "./theme/palette.css";
import "./theme/text.css";
import "./app/phone.css";
import { StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { App } from "./app/App";
import { CrashNotice } from "./app/CrashNotice";
import { goBack } from "./app/goBack";
import { followReleases } from "./app/newRelease";
import { watchSessionNotice } from "./app/sessionNotice";
import { followSite, matchStatusBar } from "./app/siteLook";
import { startClient } from "./app/start";
import { CrashBoundary } from "./controls/CrashBoundary";
import { staticBase } from "./core/staticFiles";
import { applyLanguage } from "./core/texts/language";
import { loadAppInfo } from "./platform/appInfo";
import { onBackKey } from "./platform/backKey";
import { loadPreferences } from "./platform/preferences";
import { keepPortrait } from "./platform/screen";
import { showRememberedTheme } from "./theme/loader";

/** In a function: WebKit takes a module that awaits at its top level for ready before it has run. */
const startInOrder = async () => {
  await Promise.all([loadPreferences(), loadAppInfo()]);
  followReleases();
  startClient();
  applyLanguage();
  keepPortrait();
  followSite();
  watchSessionNotice();
  // First, so that it is asked last.
  onBackKey(goBack);

  // The first picture is in the site's own colours.
  await showRememberedTheme(staticBase());
  matchStatusBar();
  createRoot(document.getElementById("root") as HTMLElement).render(
    <StrictMode>
      <CrashBoundary instead={() => <CrashNotice />}>
        <App />
      </CrashBoundary>
    </StrictMode>,
  );
};

startInOrder();
