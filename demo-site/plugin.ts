import type { IncomingMessage, Server, ServerResponse } from "node:http";
import { Readable } from "node:stream";
import type { ReadableStream } from "node:stream/web";
import { gzipSync } from "node:zlib";
import type { Plugin } from "vite";
import { createSite, type SiteOptions } from "./site.ts";

const toWebRequest = (request: IncomingMessage): Request => {
  const headers = Object.entries(request.headers).flatMap(([name, value]) =>
    [value ?? []].flat().map((item): [string, string] => [name, item]),
  );
  const hasBody = request.method !== "GET" && request.method !== "HEAD";
  const body = hasBody ? (Readable.toWeb(request) as ReadableStream<Uint8Array>) : undefined;
  // Another web server in front of this one may have received the request over HTTPS.
  const scheme = request.headers["x-forwarded-proto"] === "https" ? "https" : "http";
  const url = `${scheme}://${request.headers.host ?? "localhost"}${request.url}`;
  return new Request(url, { method: request.method, headers, body, duplex: "half" } as RequestInit);
};

/** Text is compressed, as on real servers. */
const shouldCompress = (request: IncomingMessage, webResponse: Response) =>
  /json|text|svg/.test(webResponse.headers.get("content-type") ?? "") &&
  /gzip/.test(String(request.headers["accept-encoding"]));

const sendResponse = async (request: IncomingMessage, webResponse: Response, response: ServerResponse) => {
  response.statusCode = webResponse.status;
  for (const [name, value] of webResponse.headers) if (name !== "set-cookie") response.setHeader(name, value);
  const cookies = webResponse.headers.getSetCookie();
  if (cookies.length > 0) response.setHeader("Set-Cookie", cookies);
  const body = Buffer.from(await webResponse.arrayBuffer());
  if (!shouldCompress(request, webResponse)) return response.end(body);
  response.setHeader("Content-Encoding", "gzip").end(gzipSync(body));
};

/** Serves a new demo site under `/site/`. Other requests go to the next handler. */
export const mountDemoSite = (server: Pick<Server, "on"> | null | undefined, options?: SiteOptions) => {
  const site = createSite(options);
  server?.on("upgrade", site.upgrade);
  server?.on("close", site.close);
  const handle = async (
    request: IncomingMessage,
    response: ServerResponse,
    next: (error?: unknown) => void,
  ) => {
    if (!request.url?.startsWith("/site/")) return next();
    if (site.site.settings.down === "1" && !request.url.startsWith("/site/demo")) return request.destroy();
    try {
      const webResponse = await site.respond(toWebRequest(request));
      if (webResponse) return await sendResponse(request, webResponse, response);
      // Simulates a lost connection. The response starts first, because browsers repeat requests that fail without a
      // response.
      response.writeHead(200, { "Content-Length": 1 }).flushHeaders();
      request.socket.destroySoon();
    } catch (error) {
      next(error);
    }
  };
  return { ...site, handle };
};

/** Lets browsers cache built files for a year, because the names of the files change with their content. */
const cacheBuiltFiles = (request: IncomingMessage, response: ServerResponse, next: () => void) => {
  if (request.url?.startsWith("/assets/")) {
    const { writeHead } = response;
    const cacheHeaders = { "Cache-Control": "public, max-age=31536000, immutable" };
    const writeHeadWithCacheHeaders = (status: number, headers?: object) =>
      writeHead.call(response, status, { ...headers, ...cacheHeaders });
    Object.assign(response, { writeHead: writeHeadWithCacheHeaders });
  }
  next();
};

/**
 * `/form.html` posts a form to any URL, so a link to this page could send players to any site. The server therefore
 * requires the header `pg-custom`, which only the Android app sends.
 */
const hideFormPage = (request: IncomingMessage, response: ServerResponse, next: () => void) => {
  if (!request.url?.startsWith("/form.html") || request.headers["pg-custom"]) return next();
  response.writeHead(404).end();
};

/**
 * Handles redirects back to the client after a payment or a game. Banks redirect by POST. In an iframe, the response is
 * only a script, because browsers may refuse to show the client in an iframe of another site. The script makes the
 * client in the top window close the iframe.
 */
const handleReturnToClient = (request: IncomingMessage, response: ServerResponse, next: () => void) => {
  if (!/^\/(\?|$)/.test(request.url ?? "")) return next();
  if (request.method === "POST") return response.writeHead(303, { Location: "/" }).end();
  if (request.headers["sec-fetch-dest"] !== "iframe") return next();
  response.writeHead(200, { "Content-Type": "text/html", "Cache-Control": "no-store" });
  response.end('<script>top.postMessage("client in a frame", "*")</script>');
};

/**
 * Template and theme of the development server. The end-to-end tests and the benchmark use the defaults of
 * `settingTable`.
 */
const defaultDesign = { template: "pelvar", theme: "5" };

/** Vite plug-in that serves the demo site together with the client. */
export const demoSite = (): Plugin => {
  const { TEMPLATE: template, THEME: theme, DELAY: delay } = process.env;
  const options = { template, theme, delay };
  return {
    name: "demo-site",
    configureServer: (server) => {
      server.middlewares.use(hideFormPage);
      server.middlewares.use(handleReturnToClient);
      const siteOptions = template || theme ? options : { ...options, ...defaultDesign };
      server.middlewares.use(mountDemoSite(server.httpServer as Server | null, siteOptions).handle);
    },
    configurePreviewServer: (server) => {
      server.middlewares.use(hideFormPage);
      server.middlewares.use(handleReturnToClient);
      server.middlewares.use(cacheBuiltFiles);
      server.middlewares.use(mountDemoSite(server.httpServer as Server, options).handle);
    },
  };
};
