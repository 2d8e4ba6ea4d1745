import type { IncomingMessage, Server, ServerResponse } from "node:http";
import { Readable } from "node:stream";
import type { ReadableStream } from "node:stream/web";
import { gzipSync } from "node:zlib";
import type { Plugin } from "vite";
import { createSite, type SiteOptions } from "./site.ts";

const asRequest = (request: IncomingMessage): Request => {
  const headers = Object.entries(request.headers).flatMap(([name, value]) =>
    [value ?? []].flat().map((one): [string, string] => [name, one]),
  );
  const hasBody = request.method !== "GET" && request.method !== "HEAD";
  const body = hasBody ? (Readable.toWeb(request) as ReadableStream<Uint8Array>) : undefined;
  // Behind a server of its own players come over a safe line.
  const scheme = request.headers["x-forwarded-proto"] === "https" ? "https" : "http";
  const address = `${scheme}://${request.headers.host ?? "localhost"}${request.url}`;
  return new Request(address, { method: request.method, headers, body, duplex: "half" } as RequestInit);
};

/** Text goes out packed, as from any real server. */
const isPacked = (request: IncomingMessage, answer: Response) =>
  /json|text|svg/.test(answer.headers.get("content-type") ?? "") &&
  /gzip/.test(String(request.headers["accept-encoding"]));

const send = async (request: IncomingMessage, answer: Response, response: ServerResponse) => {
  response.statusCode = answer.status;
  for (const [name, value] of answer.headers) if (name !== "set-cookie") response.setHeader(name, value);
  const cookies = answer.headers.getSetCookie();
  if (cookies.length > 0) response.setHeader("Set-Cookie", cookies);
  const body = Buffer.from(await answer.arrayBuffer());
  if (!isPacked(request, answer)) return response.end(body);
  response.setHeader("Content-Encoding", "gzip").end(gzipSync(body));
};

/** Puts a site of its own behind a server: what lies under /site/ is its, the rest is left alone. */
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
      const answer = await site.answer(asRequest(request));
      if (answer) return await send(request, answer, response);
      // The line is cut once the answer has begun: before that, browsers send the same again by themselves.
      response.writeHead(200, { "Content-Length": 1 }).flushHeaders();
      request.socket.destroySoon();
    } catch (error) {
      next(error);
    }
  };
  return { ...site, handle };
};

/** Names of built files change with their content: as a site's own server should, it lets browsers keep them. */
const keepBuiltFiles = (request: IncomingMessage, response: ServerResponse, next: () => void) => {
  if (request.url?.startsWith("/assets/")) {
    const { writeHead } = response;
    const keep = { "Cache-Control": "public, max-age=31536000, immutable" };
    const writeKept = (status: number, headers?: object) =>
      writeHead.call(response, status, { ...headers, ...keep });
    Object.assign(response, { writeHead: writeKept });
  }
  next();
};

/** A link to this page would send anybody anywhere. Only the Android app asks for it with a header. */
const keepForm = (request: IncomingMessage, response: ServerResponse, next: () => void) => {
  if (!request.url?.startsWith("/form.html") || request.headers["pg-custom"]) return next();
  response.writeHead(404).end();
};

/**
 * Ways back to the site that lead to the client's page: banks send the player there by POST, and in a frame within another
 * company's the page itself would be refused. Its place is taken by what tells the client around it.
 */
const handleReturnToClient = (request: IncomingMessage, response: ServerResponse, next: () => void) => {
  if (!/^\/(\?|$)/.test(request.url ?? "")) return next();
  if (request.method === "POST") return response.writeHead(303, { Location: "/" }).end();
  if (request.headers["sec-fetch-dest"] !== "iframe") return next();
  response.writeHead(200, { "Content-Type": "text/html", "Cache-Control": "no-store" });
  response.end('<script>top.postMessage("client in a frame", "*")</script>');
};

/** What `npm start` opens with. Journeys and the benchmark get the defaults of the settings. */
const startLook = { template: "pelvar", theme: "5" };

/** The demo site as a part of the client's own server. */
export const demoSite = (): Plugin => {
  const { TEMPLATE: template, THEME: theme, DELAY: delay } = process.env;
  const options = { template, theme, delay };
  return {
    name: "demo-site",
    configureServer: (server) => {
      server.middlewares.use(keepForm);
      server.middlewares.use(handleReturnToClient);
      const look = template || theme ? options : { ...options, ...startLook };
      server.middlewares.use(mountDemoSite(server.httpServer as Server | null, look).handle);
    },
    configurePreviewServer: (server) => {
      server.middlewares.use(keepForm);
      server.middlewares.use(handleReturnToClient);
      server.middlewares.use(keepBuiltFiles);
      server.middlewares.use(mountDemoSite(server.httpServer as Server, options).handle);
    },
  };
};
