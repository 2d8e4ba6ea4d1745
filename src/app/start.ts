import { create } from "zustand";
import { prefetchGet } from "~/core/api/client";
import { NetworkError, RequestError } from "~/core/api/errors";
import { reportAppError } from "~/core/crashReport";
import { goToPageKey } from "~/core/goToPageKey";
import { isRegistrationUrl } from "~/core/invitation";
import { useNavigationState } from "~/core/navigationState";
import { pageAfterLogin } from "~/core/pageAfterLogin";
import type { PageKey } from "~/core/pages";
import { mentionsMaintenance } from "~/core/records/apiResult";
import type { CommonViewData } from "~/core/records/commonViewData";
import { loadProviderSettings, loadSiteConfig, reloadCommonViewData } from "~/core/site";
import { applyLanguage } from "~/core/texts/language";
import { useTextTable } from "~/core/texts/texts";
import { appInfo } from "~/platform/appInfo";
import { onConnectionChange } from "~/platform/connectivity";
import { readPreference } from "~/platform/preferences";
import { restoreLogin } from "~/player/rememberedLogin";
import { showSiteTheme } from "./siteBranding";
import { saveSplashColours } from "./splash";

type StartTarget = { route: "update" | "/maintenance" } | { route: "/dashboard"; pageKey: PageKey };

/**
 * Reports an installed update that didn't change the app's version. In this case, the site offers a wrong Android
 * package.
 */
const reportFailedUpdate = () => {
  if (readPreference("prefsPrevLocalVersion") === appInfo.version)
    reportAppError("500", "updateApkIssue", "Report Apk update Issue");
};

const isClosed = ({ exception, message, settings }: CommonViewData) =>
  exception ? mentionsMaintenance(message) : !settings.open;

/**
 * Repeats a request once after status 500, which even a healthy server returns occasionally. An overloaded server
 * returns 503, so the request isn't repeated then.
 */
const retryOnce = <Result>(request: () => Promise<Result>): Promise<Result> =>
  request().catch((failure) => {
    if (failure instanceof RequestError && failure.status === 500) return request();
    throw failure;
  });

/** Loads the site's record and data, and returns the route to open. Rejects if either can't be loaded. */
export const resolveStartRoute = async (): Promise<StartTarget> => {
  const { updateDue } = await retryOnce(loadSiteConfig);
  if (updateDue) {
    reportFailedUpdate();
    return { route: "update" };
  }
  // The start doesn't wait for the provider settings, because only games need them.
  loadProviderSettings().catch(() => {});
  const common = await retryOnce(reloadCommonViewData);
  if (isClosed(common)) return { route: "/maintenance" };
  if (common.exception) throw new RequestError(common.message);
  await restoreLogin();
  return { route: "/dashboard", pageKey: isRegistrationUrl() ? "Register" : pageAfterLogin() };
};

/** Rejects if there are no translations at all, because the client would only show their keys. */
const loadStartTexts = async () => {
  await applyLanguage();
  if (Object.keys(useTextTable.getState().table).length === 0) throw new NetworkError();
};

/** Shows the splash screen for at least a second, so that the player sees the name of the site. */
const waitMinSplashTime = () => {
  const duration = 1000;
  performance.measure("splash wait", { start: performance.now(), duration });
  return new Promise((resolve) => setTimeout(resolve, duration));
};

/** Loads the home page behind the splash screen. Loading it earlier would delay React DOM on a slow connection. */
const prepareHome = () => {
  prefetchGet("getHomeView");
  import("~/features/home/HomePage").catch(() => {});
};

export type Start = {
  isStarting: boolean;
  failure?: unknown;
  /** The route that is rendered behind the splash screen. */
  nextRoute?: StartTarget["route"];
};

/** Progress of the start, for the splash screen and the error message. */
export const useStart = create<Start>()(() => ({ isStarting: false }));

/** Time until a slow start shows an error, and delay before a failed start is repeated, in milliseconds. */
const retryInterval = 10_000;
let retry: ReturnType<typeof setTimeout> | undefined;

/**
 * Starts the client. After an error, the start is repeated every ten seconds, after "Retry" and when the connection
 * returns.
 */
export const startClient = async () => {
  if (useStart.getState().isStarting || useNavigationState.getState().route !== "/splash") return;
  clearTimeout(retry);
  useStart.setState({ isStarting: true });
  // Shows an error if the start is slow, but still waits for the responses.
  const slowStartTimer = setTimeout(() => useStart.setState({ failure: new NetworkError() }), retryInterval);
  try {
    const target = await resolveStartRoute();
    const minSplashTimeOver = waitMinSplashTime();
    await Promise.all([loadStartTexts(), showSiteTheme()]);
    if (target.route === "/dashboard" && target.pageKey === "Home") prepareHome();
    clearTimeout(slowStartTimer);
    saveSplashColours();
    if (target.route === "/dashboard") goToPageKey(target.pageKey);
    useStart.setState({ failure: undefined, nextRoute: target.route });
    await minSplashTimeOver;
    useNavigationState.setState({ route: target.route, goneNotice: undefined });
  } catch (failure) {
    useStart.setState({ failure });
    retry = setTimeout(startClient, retryInterval);
  } finally {
    clearTimeout(slowStartTimer);
    useStart.setState({ isStarting: false });
  }
};

onConnectionChange((connected) => {
  if (connected) startClient();
});
