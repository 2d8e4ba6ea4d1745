import { appInfo } from "~/platform/appInfo";
import { setProbeAddress } from "~/platform/connectivity";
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
import { nodeAddress, siteConfigIn, siteKey } from "./siteNode";
import { siteConfig, useSiteState } from "./siteState";
import { rememberSiteLanguage } from "./texts/language";
import { isOlder } from "./versions";

setProbeAddress(settings.configUrl);

/** Finds out which site this is. Fails with a message when the database has no usable answer. */
export const loadSiteConfig = async (): Promise<{ updateDue: boolean }> => {
  const node = await readSiteNode();
  const config = siteConfigIn(node);
  if (!config) {
    // For whoever writes the record: a player could do nothing about it.
    const fault = object(node) ? '"baseUrl" is missing or lacks its "https://"' : "it is missing or no JSON";
    console.error(`The site's record, ${nodeAddress("update", siteKey)}, can't be used: ${fault}.`);
    throw new RequestError("The site can't be found at the moment");
  }
  useSiteState.setState({ config });
  setProbeAddress(config.baseUrl);
  // A browser gets the newest client with the page.
  return { updateDue: isAndroidApp && isOlder(appInfo.version, config.version) };
};

/** What splash and maintenance screen show next time before the site has answered. */
const rememberForNextStart = ({ settings: web, baseFileUrl, contacts }: CommonViewData) => {
  writePreference("web_title", web.webTitle);
  writePreference("mobile_logo", web.logo);
  writePreference("prefsBaseFileUrl", baseFileUrl);
  writePreference("email", contacts.email);
  writePreference("whatsapp_number", contacts.whatsapp);
  writePreference("live_chat_url", web.chatUrl);
};

let askedAt = Number.NEGATIVE_INFINITY;
let knownFrom = Number.NEGATIVE_INFINITY;

/** Asks the site for its settings and keeps them. A refusal is handed on, and what was known stays. */
export const reloadCommonViewData = async (): Promise<CommonViewData> => {
  const asked = performance.now();
  askedAt = asked;
  const { status, body } = await requestGetParsed("getCommonViewData");
  const raw = object(body);
  const common = readCommonViewData(body);
  if (!raw || (!common.exception && !object(raw.website_settings)))
    throw new RequestError(text(raw?.message), status);
  // A visitor's view that comes late doesn't replace the player's.
  if (common.exception || asked < knownFrom) return common;
  knownFrom = asked;
  useSiteState.setState({ common });
  rememberForNextStart(common);
  rememberSiteLanguage();
  return common;
};

const justNow = 5_000;

/** For pages that open: asks behind what is known, unless somebody has only just asked. */
export const refreshCommonViewData = () => {
  if (performance.now() - askedAt <= justNow) return;
  void reloadCommonViewData().catch(() => {});
  // The start doesn't wait for these and may have lost them. Without them a game would open with an empty wallet.
  if (!providersKnown) void loadProviderSettings().catch(() => {});
};

// The visitor's view of the site differs from the player's.
onSessionEnd(() => void reloadCommonViewData().catch(() => {}));

const oneDay = 24 * 60 * 60 * 1000;

const keptSettings = (): unknown => {
  try {
    const kept = object(JSON.parse(readPreference("global-configs") ?? "null"));
    return typeof kept?.savedAt === "number" && Date.now() - kept.savedAt < oneDay ? kept.value : undefined;
  } catch {
    return undefined;
  }
};

/** Longer than for the site's record, because `new.json` is large and nothing waits for it. */
const providerTimeout = 60_000;

let providersKnown = false;

/** Provider settings that all sites share: from the copy on the device while it is fresh and of the present version. */
export const loadProviderSettings = async () => {
  const config = siteConfig();
  const path = absoluteUrl(config?.globalConfigPath)?.replace(/\/+$/, "");
  if (!path) return;
  const kept = keptSettings();
  const use = (value: unknown) => {
    providersKnown = true;
    useSiteState.setState(({ config: known }) => ({
      providers: readProviderSettings(value, config?.siteTemplateName),
      // These settings' event takes the place of the site's own, even if they name none.
      config: known && { ...known, gameLaunchEvent: undefined },
    }));
  };
  if (kept) {
    const newest = await readNode(`${path}/new/version.json`, providerTimeout).catch(() => undefined);
    if (newest !== undefined && decimal(newest) === decimal(object(kept)?.version)) return use(kept);
  }
  const value = await readNode(`${path}/new.json`, providerTimeout);
  if (value === undefined) return;
  use(value);
  writePreference("global-configs", JSON.stringify({ savedAt: Date.now(), value }));
};
