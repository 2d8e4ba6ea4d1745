import { randomBytes } from "node:crypto";
import type { Context, MiddlewareHandler } from "hono";
import { getCookie, setCookie } from "hono/cookie";
import type { Account } from "./accounts.ts";
import type { BackOfficeEnv } from "./backOffice.ts";
import type { Captchas } from "./captcha.ts";
import type { Recovery } from "./recovery.ts";
import type { ContactCheck } from "./referralApplication.ts";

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
  lastSeen: number;
  /** The id before the last renewal: requests that were under way then still belong here. */
  former?: { id: string; until: number };
};

export type Sessions = Set<Session>;

const lifetime = 2 * 60 * 60 * 1000;
const word = () => randomBytes(20).toString("hex");

/** A browser keeps the id it has: of several requests after an expired session, all then share the new one. */
const beginSession = (sessions: Sessions, id = ""): Session => {
  const session = {
    id: /^[\da-f]{40}$/.test(id) ? id : word(),
    token: word(),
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
    else if (session.former && session.former.id === id && session.former.until > now) return session;
  }
  return undefined;
};

/** Whoever takes a step in or out goes on under a new id and a new token; the old token is refused. */
export const renewSession = (session: Session, { player, waiting }: Visitor) => {
  session.former = { id: session.id, until: Date.now() + 30_000 };
  session.id = word();
  session.token = word();
  session.player = player;
  session.waiting = waiting;
};

/** Finds the visitor's session or begins one, and refuses a POST without its token. */
export const withSession =
  (sessions: () => Sessions): MiddlewareHandler<BackOfficeEnv> =>
  async (c, next) => {
    const id = getCookie(c, "demo_session");
    const session = findSession(sessions(), id) ?? beginSession(sessions(), id);
    session.lastSeen = Date.now();
    c.set("session", session);
    const refused = c.req.method === "POST" && c.req.header("X-CSRF-TOKEN") !== session.token;
    if (refused) c.res = c.json({ message: "CSRF token mismatch." }, 419 as 400);
    else await next();

    const options = { path: "/", maxAge: lifetime / 1000, sameSite: "Lax" } as const;
    setCookie(c, "XSRF-TOKEN", session.token, options);
    setCookie(c, "demo_session", session.id, { ...options, httpOnly: true });
    setCookie(c, "req_lang", "en", options);
    setCookie(c, "ROUTEID", ".node1", options);
  };

export const memberOnly = (c: Context) =>
  c.json({ message: "Sesi Anda telah berakhir, silahkan masuk kembali." }, 401);

/** A path for members: whoever isn't logged in is told so. */
export const forPlayer =
  (answer: (c: Context<BackOfficeEnv>, player: Account) => Response | Promise<Response>) =>
  (c: Context<BackOfficeEnv>) => {
    const { player } = c.var.session;
    return player ? answer(c, player) : memberOnly(c);
  };
