import type { IncomingMessage } from "node:http";
import type { Duplex } from "node:stream";
import { Hono, type MiddlewareHandler } from "hono";
import { type Account, accountsAtStart } from "./accounts.ts";
import { backOffice } from "./backOffice.ts";
import type { Bet } from "./bets.ts";
import { addConfiguration } from "./configuration.ts";
import { addDemoPage } from "./demoPage.ts";
import { pastBets, pastMovements } from "./demoPlayerHistory.ts";
import { withFaults } from "./faults.ts";
import { addGameMaker } from "./gameMaker.ts";
import { addGamePages, type Play } from "./gamePage.ts";
import { type Movement, movementsAtStart } from "./movements.ts";
import { Notices } from "./notices.ts";
import { addPaymentCompany } from "./paymentCompany.ts";
import { addPayPages } from "./payPage.ts";
import { addPictures } from "./pictures.ts";
import type { Sessions } from "./sessions.ts";
import { type Settings, settingsAtStart } from "./settings.ts";
import { addSitePages } from "./sitePages.ts";

export type SiteOptions = { template?: string; theme?: string; delay?: string; log?: (line: string) => void };

/** All that the site knows. It lives in memory and is the same at each start. */
export type Site = {
  settings: Settings;
  accounts: Account[];
  sessions: Sessions;
  movements: Movement[];
  plays: Map<string, Play>;
  /** What waits to be paid at another company, by what it knows the player by. */
  checkouts: Map<string, Movement>;
  /** Of all players, the newest last. */
  bets: Bet[];
  notices: Notices;
  log: (line: string) => void;
  /** As after a fresh start. */
  reset: () => void;
};

const start = ({ template, theme, delay }: SiteOptions) => {
  const accounts = accountsAtStart();
  // The first one has been here for some weeks.
  const former = accounts.slice(0, 1);
  return {
    settings: settingsAtStart({ template, theme, delay }),
    accounts,
    sessions: new Set() as Sessions,
    movements: [...movementsAtStart(), ...former.flatMap(pastMovements)],
    plays: new Map<string, Play>(),
    checkouts: new Map<string, Movement>(),
    bets: former.flatMap(pastBets),
  };
};

/** What others wrote has no part in the player's session, not even in a window of its own. */
const keepApart: MiddlewareHandler = async (c, next) => {
  await next();
  c.header(
    "Content-Security-Policy",
    "sandbox allow-scripts allow-forms allow-popups allow-downloads allow-modals",
  );
};

/** A whole site of its own: each server that asks gets another. */
export const createSite = (options: SiteOptions = {}) => {
  const notices = new Notices();
  const site: Site = {
    ...start(options),
    notices,
    log: options.log ?? ((line) => console.log(`demo site: ${line}`)),
    reset: () => {
      notices.disconnectAll();
      Object.assign(site, start(options));
    },
  };

  const app = new Hono();
  for (const place of ["game", "pay", "partners", "static"]) app.use(`/site/${place}/*`, keepApart);
  addConfiguration(app, site);
  addPictures(app, site);
  addSitePages(app);
  addGamePages(app, site);
  addGameMaker(app, site);
  addPayPages(app, site);
  addPaymentCompany(app, site);
  addDemoPage(app, site);
  app.route("/site/api", backOffice(site));
  app.notFound((c) => c.text("Not found", 404));

  return {
    site,
    answer: (request: Request) => withFaults(site.settings, request.url, () => app.fetch(request)),
    /** Takes a websocket when it is one for the notices. */
    upgrade: (request: IncomingMessage, socket: Duplex, head: Buffer) => {
      if (!request.url?.startsWith("/site/realtime/")) return;
      if (site.settings.down === "1") socket.destroy();
      else notices.connect(request, socket, head);
    },
    close: () => notices.disconnectAll(),
  };
};
