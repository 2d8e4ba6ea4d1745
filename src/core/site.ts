import { appInfo } from "~/platform/appInfo";
import { setProbeUrl } from "~/platform/connectivity";
import { isAndroidApp } from "~/platform/device";
import { readPreference, writePreference } from "~/platform/preferences";
import { requestGetParsed } from "./api/client";
import { RequestError } from "./api/errors";
import { type CommonViewData, readCommonViewData } from "./records/commonViewData";
import { readProviderSettings } from "./records/providerSettings";
import { decimal, object, text } from "./records/read";
import { onSessionEnd } from "./session";
import { absoluteUrl, settings } from "./settings";
import { readNode, readSiteNode } from "./siteConfigDatabase";
import { nodeUrl, readConfigFromNode, siteKey } from "./siteNode";
import { siteConfig, useSiteState } from "./siteState";
import { rememberSiteLanguage } from "./texts/language";
import { isOlder } from "./versions";

setProbeUrl(settings.configUrl);

/** Loads the site's record from the configuration database. Rejects if the record is missing or invalid. */
export const loadSiteConfig = async (): Promise<{ updateDue: boolean }> => {
  const node = await readSiteNode();
  const config = readConfigFromNode(node);
  if (!config) {
    // Logged for the author of the record, because a player can't correct it.
    const error = object(node) ? '"baseUrl" is missing or lacks its "https://"' : "it is missing or no JSON";
    console.error(`The site's record, ${nodeUrl("update", siteKey)}, can't be used: ${error}.`);
    throw new RequestError("The site can't be found at the moment");
  }
  useSiteState.setState({ config });
  setProbeUrl(config.baseUrl);
  // Only the app can be outdated, because browsers load the newest client at each start.
  return { updateDue: isAndroidApp && isOlder(appInfo.version, config.version) };
};

/** Stores data for the next start. The splash and maintenance screens use it until the site's settings have loaded. */
const rememberForNextStart = ({ settings: web, baseFileUrl, contacts }: CommonViewData) => {
  writePreference("web_title", web.webTitle);
  writePreference("mobile_logo", web.logo);
  writePreference("prefsBaseFileUrl", baseFileUrl);
  writePreference("email", contacts.email);
  writePreference("whatsapp_number", contacts.whatsapp);
  writePreference("live_chat_url", web.chatUrl);
};

let lastRequestedAt = Number.NEGATIVE_INFINITY;
let currentDataRequestedAt = Number.NEGATIVE_INFINITY;

/**
 * Loads the site's settings and stores them. A response with an exception, for example during maintenance, is returned,
 * but not stored.
 */
export const reloadCommonViewData = async (): Promise<CommonViewData> => {
  const requestedAt = performance.now();
  lastRequestedAt = requestedAt;
  const { status, body } = await requestGetParsed("getCommonViewData");
  const raw = object(body);
  const common = readCommonViewData(body);
  if (!raw || (!common.exception && !object(raw.website_settings)))
    throw new RequestError(text(raw?.message), status);
  // A late response for a guest must not replace the newer response for the player.
  if (common.exception || requestedAt < currentDataRequestedAt) return common;
  currentDataRequestedAt = requestedAt;
  useSiteState.setState({ common });
  rememberForNextStart(common);
  rememberSiteLanguage();
  return common;
};

const minRefreshInterval = 5_000;

/** Refreshes the site's settings, unless they were requested in the last few seconds. */
export const refreshCommonViewData = () => {
  if (performance.now() - lastRequestedAt <= minRefreshInterval) return;
  void reloadCommonViewData().catch(() => {});
  // The provider settings may have failed to load at the start. Without them, a game would open with an empty wallet.
  if (!providersLoaded) void loadProviderSettings().catch(() => {});
};

// Reloads the site's settings, because those for guests differ from those for players.
onSessionEnd(() => void reloadCommonViewData().catch(() => {}));

const oneDay = 24 * 60 * 60 * 1000;

const readCachedProviderSettings = (): unknown => {
  try {
    const cached = object(JSON.parse(readPreference("global-configs") ?? "null"));
    return typeof cached?.savedAt === "number" && Date.now() - cached.savedAt < oneDay
      ? cached.value
      : undefined;
  } catch {
    return undefined;
  }
};

/** Timeout in milliseconds. Longer than for the site's record, because `new.json` is large and nothing waits for it. */
const providerTimeout = 60_000;

let providersLoaded = false;

const requestProviderSettings = async () => {
  const config = siteConfig();
  const path = absoluteUrl(config?.globalConfigPath)?.replace(/\/+$/, "");
  if (!path) return;
  const cached = readCachedProviderSettings();
  const applySettings = (value: unknown) => {
    providersLoaded = true;
    useSiteState.setState(({ config: current }) => ({
      providers: readProviderSettings(value, config?.siteTemplateName),
      // The provider settings replace the event in the site's record, even if they contain no event.
      config: current && { ...current, gameLaunchEvent: undefined },
    }));
  };
  if (cached) {
    const newestVersion = await readNode(`${path}/new/version.json`, providerTimeout).catch(() => undefined);
    if (newestVersion !== undefined && decimal(newestVersion) === decimal(object(cached)?.version))
      return applySettings(cached);
  }
  const value = await readNode(`${path}/new.json`, providerTimeout);
  if (value === undefined) return;
  applySettings(value);
  writePreference("global-configs", JSON.stringify({ savedAt: Date.now(), value }));
};

let pendingSettings: Promise<void> | undefined;

/**
 * Loads the provider settings, which all sites share. A stored copy is used if it is less than a day old and its
 * version is current. Concurrent callers share one request, because parallel downloads would slow each other down until
 * all time out.
 */
export const loadProviderSettings = () => {
  pendingSettings ??= requestProviderSettings().finally(() => {
    pendingSettings = undefined;
  });
  return pendingSettings;
};
