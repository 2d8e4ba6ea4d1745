import type { IncomingMessage, ServerResponse } from "node:http";
import type { CommonServerOptions, Plugin } from "vite";

/** Passes all under /site/ on to another site, so that the client can be tried with it on this machine. */
export const anotherSite = (site: string): Plugin => {
  const target = new URL(site).origin;
  const proxy: CommonServerOptions["proxy"] = {
    // The first entry that fits an address takes it.
    "/site/config/": {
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
    },
    "/site": {
      target,
      changeOrigin: true,
      ws: true,
      rewriteWsOrigin: true,
      cookieDomainRewrite: "",
      configure: (server) => {
        server.on("proxyRes", ({ headers }) => {
          // This page comes over plain http, where browsers drop cookies that are for https only.
          const cookies = headers["set-cookie"];
          if (cookies)
            headers["set-cookie"] = cookies.map((one) => one.replace(/; *(secure|samesite=none)/gi, ""));
        });
      },
    },
  };
  return { name: "another-site", config: () => ({ server: { proxy }, preview: { proxy } }) };
};

/** A site may name itself in full in its configuration; the client's requests must still come through here. */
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
  const escaped = target.replaceAll("/", "\\/");
  const body = Buffer.concat(chunks).toString().replaceAll(target, own).replaceAll(escaped, own);
  const { "transfer-encoding": _, "content-length": __, ...headers } = reply.headers;
  response.writeHead(reply.statusCode ?? 502, headers);
  response.end(request.method === "HEAD" ? undefined : body);
}
