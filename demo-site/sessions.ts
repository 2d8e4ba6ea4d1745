import { randomBytes } from "node:crypto";
import type { Context, MiddlewareHandler } from "hono";
import { getCookie, setCookie } from "hono/cookie";
import type { Account } from "./accounts.ts";
import type { BackOfficeEnv } from "./backOffice.ts";
import type { Captchas } from "./captcha.ts";
import { isPathIn, wait } from "./faults.ts";
import type { Recovery } from "./recovery.ts";
import type { ContactCheck } from "./referralApplication.ts";
import type { Site } from "./site.ts";

/** What may still stand between the password and the site. */
export type NextStep = "validate-2fa" | "validate-pin" | "setup-pin";

type Visitor = {
  player?: Account;
  /** His password was right, but for the site he is still a stranger. */
  waiting?: { account: Account; steps: NextStep[] };
};

export type Session = Visitor & {
  id: string;
  /** Every POST has to show it. */
  token: string;
  captchas: Captchas;
  registerToken?: string;
  recovery?: Recovery;
  contactCheck?: ContactCheck;
  jackpotAskedAt?: number;
  /** Of the form for money that was opened last. */
  formToken?: string;
  lastSeen: number;
};

export type Sessions = Set<Session>;

const lifetime = 2 * 60 * 60 * 1000;
const randomToken = () => randomBytes(20).toString("hex");

/** A browser keeps the id it has: of several requests after an expired session, all then share the new one. */
const beginSession = (sessions: Sessions, id = ""): Session => {
  const session = {
    id: /^[\da-f]{40}$/.test(id) ? id : randomToken(),
    token: randomToken(),
    captchas: {},
    lastSeen: Date.now(),
  };
  sessions.add(session);
  return session;
};

const findSession = (sessions: Sessions, id: string | undefined): Session | undefined => {
  const now = Date.now();
  for (const session of sessions) {
    if (session.lastSeen < now - lifetime) sessions.delete(session);
    else if (session.id === id) return session;
  }
  return undefined;
};

/**
 * Whoever takes a step in or out goes on under a new id and a new token. The old ones mean nothing any more: a late answer
 * to what was asked before brings the browser the cookie of a stranger.
 */
export const renewSession = (session: Session, { player, waiting }: Visitor) => {
  session.id = randomToken();
  session.token = randomToken();
  session.player = player;
  session.waiting = waiting;
};

/** As frameworks do it that lock nothing: what others have changed in the session meanwhile is lost. */
const writeBack = (sessions: Sessions, copy: Session) => {
  const session = findSession(sessions, copy.id);
  if (session) Object.assign(session, copy);
  else sessions.add(copy);
};

/** Finds the visitor's session or begins one, and refuses a POST without its token. */
export const withSession =
  (site: Site): MiddlewareHandler<BackOfficeEnv> =>
  async (c, next) => {
    const { sessions, settings } = site;
    const id = getCookie(c, "demo_session");
    const found = findSession(sessions, id) ?? beginSession(sessions, id);
    found.lastSeen = Date.now();
    const isBusy = isPathIn(settings.busy, c.req.url);
    // What isn't in it yet is gone, too, once it is written back.
    const session = isBusy ? { formToken: undefined, ...found } : found;
    c.set("session", session);
    c.set("unknownPlayer", settings.unknownPlayer);
    const refused = c.req.method === "POST" && c.req.header("X-CSRF-TOKEN") !== session.token;
    if (refused) c.res = c.json({ message: "CSRF token mismatch." }, 419 as 400);
    else await next();
    if (isBusy) {
      await wait();
      writeBack(sessions, session);
    }

    const options = { path: "/", maxAge: lifetime / 1000, sameSite: "Lax" } as const;
    setCookie(c, "XSRF-TOKEN", session.token, options);
    setCookie(c, "demo_session", session.id, { ...options, httpOnly: true });
    setCookie(c, "req_lang", "en", options);
    setCookie(c, "ROUTEID", ".node1", options);
  };

const sessionOver: Record<string, string> = {
  told: "Sesi Anda telah berakhir, silahkan masuk kembali.",
  bare: "Unauthenticated.",
};

export const memberOnly = (c: Context<BackOfficeEnv>) =>
  c.json({ message: sessionOver[c.var.unknownPlayer] }, 401);

/** A path for members: whoever isn't logged in is told so. */
export const forPlayer =
  (answer: (c: Context<BackOfficeEnv>, player: Account) => Response | Promise<Response>) =>
  (c: Context<BackOfficeEnv>) => {
    const { player } = c.var.session;
    return player ? answer(c, player) : memberOnly(c);
  };
