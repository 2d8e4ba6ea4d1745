import type { IncomingHttpHeaders, IncomingMessage, ServerResponse } from "node:http";
import type { CommonServerOptions, Plugin, ProxyOptions } from "vite";

/** Passes all under /site/ on to another site, so that the client can be tried with it on this machine. */
export const anotherSite = (site: string): Plugin => {
  const target = new URL(site).origin;
  /** For replies that name the site in full: the client's requests must still come through here. */
  const namesItself: ProxyOptions = {
    target,
    changeOrigin: true,
    selfHandleResponse: true,
    // A packed reply could not be read below.
    headers: { "accept-encoding": "identity" },
    configure: (server) => {
      server.on("proxyRes", (reply, request, response) => {
        void sendWithOwnOrigin(target, reply, request, response as ServerResponse);
      });
    },
  };
  const proxy: CommonServerOptions["proxy"] = {
    // The first entry that fits an address takes it.
    "/site/config/": namesItself,
    "/site/api/gatewaystore": namesItself,
    "/site": {
      target,
      changeOrigin: true,
      ws: true,
      rewriteWsOrigin: true,
      configure: (server) => {
        server.on("proxyRes", ({ headers }) => keepCookies(headers));
      },
    },
  };
  return { name: "another-site", config: () => ({ server: { proxy }, preview: { proxy } }) };
};

/** Browsers drop cookies of another server, and those for https only: this page comes over plain http. */
const keepCookies = (headers: IncomingHttpHeaders) => {
  const cookies = headers["set-cookie"];
  if (cookies)
    headers["set-cookie"] = cookies.map((one) => one.replace(/; *(domain=[^;]*|secure|samesite=none)/gi, ""));
};

async function sendWithOwnOrigin(
  target: string,
  reply: IncomingMessage,
  request: IncomingMessage,
  response: ServerResponse,
) {
  const chunks: Buffer[] = [];
  try {
    for await (const chunk of reply) chunks.push(chunk);
  } catch {
    response.destroy();
    return;
  }
  const own = `http://${request.headers.host}`;
  // Its slashes may be marked, once for JSON and once more by the site.
  const named = new RegExp(target.replaceAll(".", "\\.").replaceAll("/", "\\\\*/"), "g");
  const body = Buffer.concat(chunks).toString().replaceAll(named, own);
  keepCookies(reply.headers);
  const { "transfer-encoding": _, "content-length": __, ...headers } = reply.headers;
  response.writeHead(reply.statusCode ?? 502, headers);
  response.end(request.method === "HEAD" ? undefined : body);
}
