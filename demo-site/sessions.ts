import { randomBytes } from "node:crypto";
import type { Context, MiddlewareHandler } from "hono";
import { getCookie, setCookie } from "hono/cookie";
import type { Account } from "./accounts.ts";
import type { BackOfficeEnv } from "./backOffice.ts";
import { isListedPath, wait } from "./badNetwork.ts";
import type { Captchas } from "./captcha.ts";
import type { PasswordReset } from "./passwordReset.ts";
import type { ContactCheck } from "./referralApplication.ts";
import type { Site } from "./site.ts";

/** Steps that may follow the password before the player is logged in. */
export type NextStep = "validate-2fa" | "validate-pin" | "setup-pin";

type LoginState = {
  player?: Account;
  /** The password was correct, but some steps remain. Until they are done, the player is treated as a guest. */
  pendingLogin?: { account: Account; steps: NextStep[] };
};

export type Session = LoginState & {
  id: string;
  /** CSRF token, required for every POST request. */
  token: string;
  captchas: Captchas;
  registerToken?: string;
  passwordReset?: PasswordReset;
  contactCheck?: ContactCheck;
  jackpotRequestedAt?: number;
  /** Token of the deposit or withdrawal form that was opened last. */
  formToken?: string;
  lastSeen: number;
};

export type Sessions = Set<Session>;

const lifetime = 2 * 60 * 60 * 1000;
const createToken = () => randomBytes(20).toString("hex");

/**
 * Reuses the browser's session ID. After a session has expired, concurrent requests therefore share one new session.
 */
const createSession = (sessions: Sessions, id = ""): Session => {
  const session = {
    id: /^[\da-f]{40}$/.test(id) ? id : createToken(),
    token: createToken(),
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
 * Changes the session ID and the CSRF token at each login step and at logout. A late request with the old ID gets a new
 * guest session, and its response replaces the browser's cookie.
 */
export const renewSession = (session: Session, { player, pendingLogin }: LoginState) => {
  session.id = createToken();
  session.token = createToken();
  session.player = player;
  session.pendingLogin = pendingLogin;
};

/**
 * Replaces a session with a copy from the start of the request, like frameworks without session locking. Changes that
 * other requests have made in the meantime are lost.
 */
const overwriteSession = (sessions: Sessions, copy: Session) => {
  const session = findSession(sessions, copy.id);
  if (session) Object.assign(session, copy);
  else sessions.add(copy);
};

/** Finds or creates the browser's session. Refuses POST requests without its CSRF token. */
export const withSession =
  (site: Site): MiddlewareHandler<BackOfficeEnv> =>
  async (c, next) => {
    const { sessions, settings } = site;
    const id = getCookie(c, "demo_session");
    const found = findSession(sessions, id) ?? createSession(sessions, id);
    found.lastSeen = Date.now();
    const isBusy = isListedPath(settings.busy, c.req.url);
    // A busy request works on a copy of the session and later overwrites the session with it. The copy always has a
    // `formToken`, even `undefined`, so that a token created in the meantime is removed, too.
    const session = isBusy ? { formToken: undefined, ...found } : found;
    c.set("session", session);
    c.set("unauthorized", settings.unauthorized);
    const isRefused = c.req.method === "POST" && c.req.header("X-CSRF-TOKEN") !== session.token;
    if (isRefused) c.res = c.json({ message: "CSRF token mismatch." }, 419 as 400);
    else await next();
    if (isBusy) {
      await wait();
      overwriteSession(sessions, session);
    }

    const options = { path: "/", maxAge: lifetime / 1000, sameSite: "Lax" } as const;
    setCookie(c, "XSRF-TOKEN", session.token, options);
    setCookie(c, "demo_session", session.id, { ...options, httpOnly: true });
    setCookie(c, "req_lang", "en", options);
    setCookie(c, "ROUTEID", ".node1", options);
  };

const unauthorizedMessages: Record<string, string> = {
  message: "Sesi Anda telah berakhir, silahkan masuk kembali.",
  plain: "Unauthenticated.",
};

export const sendUnauthorized = (c: Context<BackOfficeEnv>) =>
  c.json({ message: unauthorizedMessages[c.var.unauthorized] }, 401);

/** Creates a handler for logged-in players. Guests get a 401. */
export const requirePlayer =
  (handler: (c: Context<BackOfficeEnv>, player: Account) => Response | Promise<Response>) =>
  (c: Context<BackOfficeEnv>) => {
    const { player } = c.var.session;
    return player ? handler(c, player) : sendUnauthorized(c);
  };
