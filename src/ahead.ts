import type { ApiPath } from "./core/api/paths";
import { siteHeaders, withJson } from "./core/api/siteHeaders";
import { nodeAddress, nodeTimeout, siteConfigIn, siteKey } from "./core/siteNode";
import { onAndroid } from "./platform/device";
import { askAhead } from "./platform/http";

/** The first file, and small: it asks for the site while the client, which the page has ordered, is on its way. */
const askForSite = async () => {
  const address = nodeAddress("update", siteKey.trim());
  const { body } = await askAhead({ method: "GET", address, timeout: nodeTimeout });
  const config = siteConfigIn(JSON.parse(body));
  const path: ApiPath = "getCommonViewData";
  if (config)
    await askAhead({ method: "GET", address: config.baseUrl + path, headers: withJson(siteHeaders(config)) });
};

// On Android the files are there at once. Whatever fails here is told by the start, which asks in its turn.
if (!onAndroid) askForSite().catch(() => {});

// Half of all bytes: a slow line shall carry them as soon as the start's own have come. Nothing is done with it yet.
import("react-dom/client").catch(() => {});

/** Reading the client takes a slow phone so long that the page's own splash would come only after it. */
const startClient = () => {
  import("./main").catch(loadAnew);
};

if (document.hidden) startClient();
else requestAnimationFrame(() => setTimeout(startClient));
