import type { ApiPath } from "./core/api/paths";
import { siteHeaders, withJson } from "./core/api/siteHeaders";
import { nodeAddress, nodeTimeout, siteConfigIn, siteKey } from "./core/siteNode";
import { isAndroidApp } from "./platform/device";
import { prefetch } from "./platform/http";

/** The first file, and small: it asks for the site while the client, which the page has ordered, is on its way. */
const askForSite = async () => {
  const address = nodeAddress("update", siteKey.trim());
  const { body } = await prefetch({ method: "GET", address, timeout: nodeTimeout });
  const config = siteConfigIn(JSON.parse(body));
  const path: ApiPath = "getCommonViewData";
  if (config)
    await prefetch({ method: "GET", address: config.baseUrl + path, headers: withJson(siteHeaders(config)) });
};

// On Android the files are there at once. A failure isn't told here: the start asks again, and tells it.
if (!isAndroidApp) askForSite().catch(() => {});

// React is half of all bytes: a slow line shall carry it right after the start's own files. It isn't used yet.
import("react-dom/client").catch(() => {});

/** A slow phone takes long to read the client: it begins once the page's own splash has been painted. */
const startClient = () => {
  import("./main").catch(loadAnew);
};

if (document.hidden) startClient();
else requestAnimationFrame(() => setTimeout(startClient));
