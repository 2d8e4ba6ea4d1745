import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { afterEach, beforeEach } from "vitest";
import { mountDemoSite } from "./plugin.ts";
import type { Site } from "./site.ts";
import { TestClient } from "./testClient.ts";

/** Starts a new demo site on a free port before each test. */
export const startTestServer = () => {
  let server: Server;
  const testServer = {
    origin: "",
    port: 0,
    site: undefined as unknown as Site,
    logIn: async (userName = "demo", password?: string) => {
      const client = new TestClient(testServer.origin);
      await client.logIn(userName, password);
      return client;
    },
  };

  beforeEach(async () => {
    server = createServer((request, response) => handle(request, response, () => response.end()));
    const { site, handle } = mountDemoSite(server, { log: () => {} });
    await new Promise<void>((listening) => server.listen(0, "127.0.0.1", listening));
    const { port } = server.address() as AddressInfo;
    Object.assign(testServer, { site, port, origin: `http://127.0.0.1:${port}` });
  });
  afterEach(() => {
    server.closeAllConnections();
    server.close();
  });
  return testServer;
};
