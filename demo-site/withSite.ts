/*
 * Starts a demo site on a local HTTP server before each test and stops it afterwards. Callers get
 * one object whose fields are refilled at each start, so they must read them inside a test and not
 * destructure them at registration.
 */
import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { afterEach, beforeEach } from "vitest";
import { mountDemoSite } from "./plugin.ts";
import type { Site } from "./site.ts";
import { SiteVisitor } from "./visitor.ts";

/** For tests: a fresh site on a port of its own before each one. */
export const withSite = () => {
  let server: Server;
  const running = {
    address: "",
    port: 0,
    site: undefined as unknown as Site,
    loggedIn: async (userName = "demo", password?: string) => {
      const visitor = new SiteVisitor(running.address);
      await visitor.logIn(userName, password);
      return visitor;
    },
  };

  beforeEach(async () => {
    // The callback can name handle before it exists, because no request arrives until listen runs
    // below.
    server = createServer((request, response) => handle(request, response, () => response.end()));
    const { site, handle } = mountDemoSite(server, { log: () => {} });
    await new Promise<void>((listening) => server.listen(0, "127.0.0.1", listening));
    const { port } = server.address() as AddressInfo;
    Object.assign(running, { site, port, address: `http://127.0.0.1:${port}` });
  });
  afterEach(() => {
    server.closeAllConnections();
    server.close();
  });
  return running;
};
