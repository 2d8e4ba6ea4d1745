import type { ApiPath } from "./core/api/paths";
import { siteHeaders, withJson } from "./core/api/siteHeaders";
import { nodeTimeout, nodeUrl, readConfigFromNode, siteKey } from "./core/siteNode";
import { isAndroidApp } from "./platform/device";
import { prefetch } from "./platform/http";

/** Requests the site's data while the rest of the client is still loading. This file runs first, so keep it small. */
const prefetchSiteData = async () => {
  const url = nodeUrl("update", siteKey.trim());
  const { body } = await prefetch({ method: "GET", url, timeout: nodeTimeout });
  const config = readConfigFromNode(JSON.parse(body));
  const path: ApiPath = "getCommonViewData";
  if (config)
    await prefetch({ method: "GET", url: config.baseUrl + path, headers: withJson(siteHeaders(config)) });
};

// Skipped in the Android app, which contains all files of the client. Errors are ignored, because the client repeats
// failed requests when it starts.
if (!isAndroidApp) prefetchSiteData().catch(() => {});

// Starts loading React DOM, which is by far the largest file. It isn't used until `showClient`.
import("react-dom/client").catch(() => {});

/** Loads the client after the splash screen has been painted, because running its code blocks slow phones. */
const loadClient = () => {
  import("./main").catch(retryLoading);
};

if (document.hidden) loadClient();
else requestAnimationFrame(() => setTimeout(loadClient));
