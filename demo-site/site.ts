import type { IncomingMessage } from "node:http";
import type { Duplex } from "node:stream";
import { Hono, type MiddlewareHandler } from "hono";
import { type Account, createTestAccounts } from "./accounts.ts";
import { createBackOffice } from "./backOffice.ts";
import { simulateBadNetwork } from "./badNetwork.ts";
import type { Bet } from "./bets.ts";
import { addConfiguration } from "./configuration.ts";
import { addDemoPage } from "./demoPage.ts";
import { createPastBets, createPastTransactions } from "./demoPlayerHistory.ts";
import { addExternalGateway } from "./externalGateway.ts";
import { addExternalProvider } from "./externalProvider.ts";
import { addGamePages, type GameSession } from "./gamePage.ts";
import { NotificationServer } from "./notifications.ts";
import { addPaymentPages } from "./paymentPage.ts";
import type { Sessions } from "./sessions.ts";
import { createSettings, type Settings } from "./settings.ts";
import { addSitePages } from "./sitePages.ts";
import { addStaticFiles } from "./staticFiles.ts";
import { createExampleTransactions, type Transaction } from "./transactions.ts";

export type SiteOptions = { template?: string; theme?: string; delay?: string; log?: (line: string) => void };

/** Data of the demo site. It's only kept in memory, so each start begins with the same data. */
export type Site = {
  settings: Settings;
  accounts: Account[];
  sessions: Sessions;
  transactions: Transaction[];
  gameSessions: Map<string, GameSession>;
  /** Deposits to be paid at the external payment gateway, by the token in its URL or cookie. */
  checkouts: Map<string, Transaction>;
  /** Bets of all players, newest last. */
  bets: Bet[];
  notifications: NotificationServer;
  log: (line: string) => void;
  /** Restores the initial data. */
  reset: () => void;
};

const createState = ({ template, theme, delay }: SiteOptions) => {
  const accounts = createTestAccounts();
  // Only the first player has a history.
  const playersWithHistory = accounts.slice(0, 1);
  return {
    settings: createSettings({ template, theme, delay }),
    accounts,
    sessions: new Set() as Sessions,
    transactions: [...createExampleTransactions(), ...playersWithHistory.flatMap(createPastTransactions)],
    gameSessions: new Map<string, GameSession>(),
    checkouts: new Map<string, Transaction>(),
    bets: playersWithHistory.flatMap(createPastBets),
  };
};

/** Keeps third-party pages from using the player's session, even in a separate window. */
const sandboxPages: MiddlewareHandler = async (c, next) => {
  await next();
  c.header(
    "Content-Security-Policy",
    "sandbox allow-scripts allow-forms allow-popups allow-downloads allow-modals",
  );
};

/** Creates a demo site with its own data. */
export const createSite = (options: SiteOptions = {}) => {
  const notifications = new NotificationServer();
  const site: Site = {
    ...createState(options),
    notifications,
    log: options.log ?? ((line) => console.log(`demo site: ${line}`)),
    reset: () => {
      notifications.disconnectAll();
      Object.assign(site, createState(options));
    },
  };

  const app = new Hono();
  for (const folder of ["game", "pay", "partners", "static"]) app.use(`/site/${folder}/*`, sandboxPages);
  addConfiguration(app, site);
  addStaticFiles(app, site);
  addSitePages(app);
  addGamePages(app, site);
  addExternalProvider(app, site);
  addPaymentPages(app, site);
  addExternalGateway(app, site);
  addDemoPage(app, site);
  app.route("/site/api", createBackOffice(site));
  app.notFound((c) => c.text("Not found", 404));

  return {
    site,
    respond: (request: Request) => simulateBadNetwork(site.settings, request.url, () => app.fetch(request)),
    /** Accepts WebSocket connections for notifications. */
    upgrade: (request: IncomingMessage, socket: Duplex, head: Buffer) => {
      if (!request.url?.startsWith("/site/realtime/")) return;
      if (site.settings.down === "1") socket.destroy();
      else notifications.connect(request, socket, head);
    },
    close: () => notifications.disconnectAll(),
  };
};
