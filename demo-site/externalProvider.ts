import { randomUUID } from "node:crypto";
import type { Context, Hono } from "hono";
import { getCookie, setCookie } from "hono/cookie";
import { html } from "hono/html";
import { formatBalance, type GameSession, renderGame, spin } from "./gamePage.ts";
import { toOtherOrigin } from "./otherOrigin.ts";
import { renderAutoSubmitForm, renderPlainPage } from "./plainPage.ts";
import type { Site } from "./site.ts";

/* A game provider on another origin, which has no access to the site's session. A link starts a game only once. Some
   games only identify players by a cookie. */

const getOtherOrigin = (c: Context) => toOtherOrigin(new URL(c.req.url).origin);

/**
 * URL of the client's home page. Games redirect players who leave the game to this URL. The function only works for
 * requests to the provider's origin, because `getOtherOrigin` then returns the client's origin.
 */
const getHomeUrl = (c: Context) => `${getOtherOrigin(c)}/`;

const getLaunchUrl = (c: Context, { token }: GameSession) =>
  `${getOtherOrigin(c)}/site/maker/launch?${new URLSearchParams({ token })}`;

const renderIframePage = (url: string) => `<!doctype html>
<title>Game</title>
<body style="margin:0"><iframe src="${url}" allow="autoplay; fullscreen" style="width:100%;height:100vh;border:0"></iframe>`;

/** URL on the site's own origin that redirects to the game or shows it in an iframe. */
const getSiteLaunchUrl = (c: Context, kind: "redirect" | "page", { token }: GameSession) =>
  `${new URL(c.req.url).origin}/site/launch/${kind}?${new URLSearchParams({ token })}`;

/** Responses that start a game, by the value of the setting `launch`. */
const launchResponses: Record<string, (c: Context, gameSession: GameSession) => object> = {
  address: (c, gameSession) => ({ launch_url: getLaunchUrl(c, gameSession) }),
  form: (c, { token }) => ({
    html: String(renderAutoSubmitForm(`${getOtherOrigin(c)}/site/maker/launch`, { token })),
  }),
  frame: (c, gameSession) => ({ html: renderIframePage(getLaunchUrl(c, gameSession)) }),
  redirect: (c, gameSession) => ({ GameUrlSrc: getSiteLaunchUrl(c, "redirect", gameSession) }),
  page: (c, gameSession) => ({ GameUrlSrc: getSiteLaunchUrl(c, "page", gameSession) }),
};

export const createExternalLaunch = (c: Context, { settings }: Site, gameSession: GameSession) =>
  settings.maker === "refused"
    ? { data: [], message: "The provider of this game is closed." }
    : { data: (launchResponses[settings.launch] ?? launchResponses.address)?.(c, gameSession) };

const renderMessage = (title: string) => renderPlainPage(title, html``);

/**
 * Browsers block this module script in an iframe whose `sandbox` lacks `allow-same-origin`. In private windows,
 * `localStorage` can throw an error in iframes.
 */
const gameScript = `
try { localStorage.sound ??= "on" } catch {}
const showResult = async (path) => {
  const result = await (await fetch(path + location.search, { method: "POST" })).json();
  for (const [id, text] of Object.entries(result)) document.getElementById(id).textContent = text;
};
full.onclick = () => document.documentElement.requestFullscreen?.().catch(() => {});
spin.onclick = () => showResult("spin");
await showResult("state");
`;

const renderExitLinks = (homeUrl: string) => html`<a href="${homeUrl}">Home</a>
<a href="${homeUrl}" target="_top">Back, for the whole tab</a>
<button onclick="parent.location.href = '${homeUrl}'">Back by script</button>
<button onclick="parent.postMessage('closeGame', '*')">Back by message</button>`;

export const addExternalProvider = (app: Hono, site: Site) => {
  const findSession = (token: unknown) => site.gameSessions.get(String(token));
  const findOpenSession = (c: Context) => {
    const session = c.req.query("session") ?? getCookie(c, "maker_session");
    return [...site.gameSessions.values()].find(
      (gameSession) => gameSession.providerSessionId && gameSession.providerSessionId === session,
    );
  };

  app.get("/site/launch/:kind", (c) => {
    const gameSession = findSession(c.req.query("token"));
    if (!gameSession) return c.notFound();
    const url = getLaunchUrl(c, gameSession);
    return c.req.param("kind") === "page" ? c.html(renderIframePage(url)) : c.redirect(url);
  });

  app.use("/site/maker/*", async (c, next) => {
    await next();
    if (site.settings.maker === "unframed") c.header("X-Frame-Options", "DENY");
  });
  app.on(["GET", "POST"], "/site/maker/launch", async (c) => {
    const { maker } = site.settings;
    if (maker === "home") return c.redirect(`${getHomeUrl(c)}?error=SESSION_INVALID`, 303);
    if (maker === "closed") return c.html(renderMessage("We are back at 12:00"), 503);
    const token = c.req.method === "POST" ? (await c.req.parseBody()).token : c.req.query("token");
    const gameSession = findSession(token);
    if (!gameSession || gameSession.providerSessionId)
      return c.html(renderMessage("This game session has already been used"), 403);
    gameSession.providerSessionId = randomUUID();
    // Without `SameSite=None`, browsers don't send this cookie if the page is in an iframe of another site.
    setCookie(c, "maker_session", gameSession.providerSessionId, { path: "/site/maker" });
    const session = maker === "cookie" ? "" : `?session=${gameSession.providerSessionId}`;
    return c.redirect(`play${session}#exitUrl=${getHomeUrl(c)}`, 303);
  });
  app.get("/site/maker/play", (c) => {
    const gameSession = findOpenSession(c);
    if (!gameSession) return c.html(renderMessage("Your game session has expired"), 403);
    const script = html`<script type="module" src="game.js"></script>`;
    return c.html(renderGame(c, gameSession.name, "Loading…", renderExitLinks(getHomeUrl(c)), script));
  });
  app.get("/site/maker/game.js", (c) => c.body(gameScript, 200, { "Content-Type": "text/javascript" }));
  app.post("/site/maker/:action{state|spin}", (c) => {
    const gameSession = findOpenSession(c);
    if (!gameSession) return c.json({ outcome: "Your game session has expired" });
    const outcome = c.req.param("action") === "spin" ? spin(site, gameSession) : "Play for money";
    return c.json({ outcome, balance: formatBalance(gameSession) });
  });
};
