import { create } from "zustand";
import { prefetchGet } from "~/core/api/client";
import { NetworkError, RequestError } from "~/core/api/errors";
import { reportAppError } from "~/core/crashReport";
import { goToPageKey } from "~/core/goToPageKey";
import { isInvited } from "~/core/invitation";
import { useNavigationState } from "~/core/navigationState";
import { pageAfterLogin } from "~/core/pageAfterLogin";
import type { PageKey } from "~/core/pages";
import { speaksOfMaintenance } from "~/core/records/answer";
import type { CommonViewData } from "~/core/records/commonViewData";
import { loadProviderSettings, loadSiteConfig, reloadCommonViewData } from "~/core/site";
import { applyLanguage } from "~/core/texts/language";
import { useTextTable } from "~/core/texts/texts";
import { appInfo } from "~/platform/appInfo";
import { onConnectionChange } from "~/platform/connectivity";
import { readPreference } from "~/platform/preferences";
import { restoreLogin } from "~/player/rememberedLogin";
import { showSiteTheme } from "./siteLook";
import { rememberSplash } from "./splash";

type Outcome = { route: "update" | "/maintenance" } | { route: "/dashboard"; pageKey: PageKey };

/** An update that was installed and left the version as it was is a fault of the site's package. */
const reportUselessUpdate = () => {
  if (readPreference("prefsPrevLocalVersion") === appInfo.version)
    reportAppError("500", "updateApkIssue", "Report Apk update Issue");
};

const isClosed = ({ exception, message, settings }: CommonViewData) =>
  exception ? speaksOfMaintenance(message) : !settings.open;

/** Even a healthy server fails a request now and then, with 500: so ask again. An overloaded one says 503: leave it. */
const retryOnce = <Answer>(ask: () => Promise<Answer>): Promise<Answer> =>
  ask().catch((failure) => {
    if (failure instanceof RequestError && failure.status === 500) return ask();
    throw failure;
  });

/** Asks the site what it is and whether it is open to this client. Fails when it doesn't say. */
export const resolveStartRoute = async (): Promise<Outcome> => {
  const { updateDue } = await retryOnce(loadSiteConfig);
  if (updateDue) {
    reportUselessUpdate();
    return { route: "update" };
  }
  // Only games need these; they never hold up the start.
  loadProviderSettings().catch(() => {});
  const common = await retryOnce(reloadCommonViewData);
  if (isClosed(common)) return { route: "/maintenance" };
  if (common.exception) throw new RequestError(common.message);
  await restoreLogin();
  return { route: "/dashboard", pageKey: isInvited() ? "Register" : pageAfterLogin() };
};

/** Without a single text the client would show bare keys. */
const loadStartTexts = async () => {
  await applyLanguage();
  if (Object.keys(useTextTable.getState().table).length === 0) throw new NetworkError();
};

/** The splash stays for a second, so that the player sees whose site it is. */
const splashSecond = () => {
  const duration = 1000;
  performance.measure("splash wait", { start: performance.now(), duration });
  return new Promise((resolve) => setTimeout(resolve, duration));
};

/** Loads the home page under the splash. Not earlier: on a slow line React comes first, which has to draw it. */
const prepareHome = () => {
  prefetchGet("getHomeView");
  import("~/features/home/HomePage").catch(() => {});
};

export type Start = {
  trying: boolean;
  failure?: unknown;
  /** What comes next: it is built and painted while the splash still covers it. */
  nextRoute?: Outcome["route"];
};

/** What the player sees of the start. */
export const useStart = create<Start>()(() => ({ trying: false }));

/** How long the splash stands without a word, and how long after a failure the start tries again. */
const quietTime = 10_000;
let retry: ReturnType<typeof setTimeout> | undefined;

/** Runs until it has led somewhere: again at a tap, when the connection returns, and every ten seconds. */
export const startClient = async () => {
  if (useStart.getState().trying || useNavigationState.getState().route !== "/splash") return;
  clearTimeout(retry);
  useStart.setState({ trying: true });
  // An answer that is slow to come is still waited for.
  const silence = setTimeout(() => useStart.setState({ failure: new NetworkError() }), quietTime);
  try {
    const outcome = await resolveStartRoute();
    const second = splashSecond();
    await Promise.all([loadStartTexts(), showSiteTheme()]);
    if (outcome.route === "/dashboard" && outcome.pageKey === "Home") prepareHome();
    clearTimeout(silence);
    rememberSplash();
    if (outcome.route === "/dashboard") goToPageKey(outcome.pageKey);
    useStart.setState({ failure: undefined, nextRoute: outcome.route });
    await second;
    useNavigationState.setState({ route: outcome.route, goneNotice: undefined });
  } catch (failure) {
    useStart.setState({ failure });
    retry = setTimeout(startClient, quietTime);
  } finally {
    clearTimeout(silence);
    useStart.setState({ trying: false });
  }
};

onConnectionChange((connected) => {
  if (connected) startClient();
});
