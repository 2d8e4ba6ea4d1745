import type { IncomingHttpHeaders, IncomingMessage, ServerResponse } from "node:http";
import type { CommonServerOptions, Plugin, ProxyOptions } from "vite";

/** Forwards requests under `/site/` to another site, so that the client can be tested with it on this machine. */
export const proxyToSite = (site: string): Plugin => {
  const target = new URL(site).origin;
  /**
   * Proxy for responses that contain the other site's origin. Replaces this origin by the local origin, because the
   * client's requests have to go through this proxy.
   */
  const rewritingProxy: ProxyOptions = {
    target,
    changeOrigin: true,
    selfHandleResponse: true,
    // The origin can't be replaced in compressed responses.
    headers: { "accept-encoding": "identity" },
    configure: (server) => {
      server.on("proxyRes", (targetResponse, request, response) => {
        void sendWithLocalOrigin(target, targetResponse, request, response as ServerResponse);
      });
    },
  };
  const proxy: CommonServerOptions["proxy"] = {
    // Vite uses the first entry that matches.
    "/site/config/": rewritingProxy,
    "/site/api/gatewaystore": rewritingProxy,
    "/site": {
      target,
      changeOrigin: true,
      ws: true,
      rewriteWsOrigin: true,
      configure: (server) => {
        server.on("proxyRes", ({ headers }) => adaptCookies(headers));
      },
    },
  };
  return { name: "another-site", config: () => ({ server: { proxy }, preview: { proxy } }) };
};

/** Removes the domain and the HTTPS-only attributes, because browsers would reject the cookies on this machine. */
const adaptCookies = (headers: IncomingHttpHeaders) => {
  const cookies = headers["set-cookie"];
  if (cookies)
    headers["set-cookie"] = cookies.map((cookie) =>
      cookie.replace(/; *(domain=[^;]*|secure|samesite=none)/gi, ""),
    );
};

async function sendWithLocalOrigin(
  target: string,
  targetResponse: IncomingMessage,
  request: IncomingMessage,
  response: ServerResponse,
) {
  const chunks: Buffer[] = [];
  try {
    for await (const chunk of targetResponse) chunks.push(chunk);
  } catch {
    response.destroy();
    return;
  }
  const localOrigin = `http://${request.headers.host}`;
  // The slashes may be escaped, once by JSON and once more by the site.
  const targetPattern = new RegExp(target.replaceAll(".", "\\.").replaceAll("/", "\\\\*/"), "g");
  const body = Buffer.concat(chunks).toString().replaceAll(targetPattern, localOrigin);
  adaptCookies(targetResponse.headers);
  const { "transfer-encoding": _, "content-length": __, ...headers } = targetResponse.headers;
  response.writeHead(targetResponse.statusCode ?? 502, headers);
  response.end(request.method === "HEAD" ? undefined : body);
}
