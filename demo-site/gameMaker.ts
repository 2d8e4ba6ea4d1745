import { randomUUID } from "node:crypto";
import type { Context, Hono } from "hono";
import { getCookie, setCookie } from "hono/cookie";
import { html } from "hono/html";
import { gameTable, type Play, show, spin } from "./gamePage.ts";
import { asOtherOrigin } from "./otherOrigin.ts";
import { autoSubmitForm, plainPage } from "./plainPage.ts";
import type { Site } from "./site.ts";

/*
 * A maker of games with a server of his own, which knows nothing of the site's session. His address of a game is good for
 * one launch, his scripts need an origin, and some of his games know the player by a cookie only.
 */

const server = (c: Context) => asOtherOrigin(new URL(c.req.url).origin);

/** The site's home, for whoever is at the maker's. */
const home = (c: Context) => `${server(c)}/`;

const launchAddress = (c: Context, { token }: Play) =>
  `${server(c)}/site/maker/launch?${new URLSearchParams({ token })}`;

const framed = (address: string) => `<!doctype html>
<title>Game</title>
<body style="margin:0"><iframe src="${address}" allow="autoplay; fullscreen" style="width:100%;height:100vh;border:0"></iframe>`;

/** An address of the site's own that leads there. */
const overSite = (c: Context, kind: "redirect" | "page", { token }: Play) =>
  `${new URL(c.req.url).origin}/site/launch/${kind}?${new URLSearchParams({ token })}`;

/** How the site tells the way to such a game. */
const answers: Record<string, (c: Context, play: Play) => object> = {
  address: (c, play) => ({ launch_url: launchAddress(c, play) }),
  form: (c, { token }) => ({ html: String(autoSubmitForm(`${server(c)}/site/maker/launch`, { token })) }),
  frame: (c, play) => ({ html: framed(launchAddress(c, play)) }),
  redirect: (c, play) => ({ GameUrlSrc: overSite(c, "redirect", play) }),
  page: (c, play) => ({ GameUrlSrc: overSite(c, "page", play) }),
};

export const makerAnswer = (c: Context, { settings }: Site, play: Play) =>
  settings.maker === "refused"
    ? { data: [], message: "The provider of this game is closed." }
    : { data: (answers[settings.launch] ?? answers.address)?.(c, play) };

const notice = (title: string) => plainPage(title, html``);

/** Browsers load it only where the page has an origin. Private windows keep nothing for a frame, and say so by an error. */
const gameModule = `
try { localStorage.sound ??= "on" } catch {}
const ask = async (path) => {
  const reply = await (await fetch(path + location.search, { method: "POST" })).json();
  for (const [id, text] of Object.entries(reply)) document.getElementById(id).textContent = text;
};
full.onclick = () => document.documentElement.requestFullscreen?.().catch(() => {});
spin.onclick = () => ask("spin");
await ask("look");
`;

const ways = (site: string) => html`<a href="${site}">Home</a>
<a href="${site}" target="_top">Back, for the whole tab</a>
<button onclick="parent.location.href = '${site}'">Back by script</button>
<button onclick="parent.postMessage('closeGame', '*')">Back by message</button>`;

export const addGameMaker = (app: Hono, site: Site) => {
  const find = (token: unknown) => site.plays.get(String(token));
  const playing = (c: Context) => {
    const session = c.req.query("session") ?? getCookie(c, "maker_session");
    return [...site.plays.values()].find((play) => play.session && play.session === session);
  };

  app.get("/site/launch/:kind", (c) => {
    const play = find(c.req.query("token"));
    if (!play) return c.notFound();
    const address = launchAddress(c, play);
    return c.req.param("kind") === "page" ? c.html(framed(address)) : c.redirect(address);
  });

  app.use("/site/maker/*", async (c, next) => {
    await next();
    if (site.settings.maker === "unframed") c.header("X-Frame-Options", "DENY");
  });
  app.on(["GET", "POST"], "/site/maker/launch", async (c) => {
    const { maker } = site.settings;
    if (maker === "home") return c.redirect(`${home(c)}?error=SESSION_INVALID`, 303);
    if (maker === "closed") return c.html(notice("We are back at 12:00"), 503);
    const sent = c.req.method === "POST" ? (await c.req.parseBody()).token : c.req.query("token");
    const play = find(sent);
    if (!play || play.session) return c.html(notice("This game session has already been used"), 403);
    play.session = randomUUID();
    // Without "SameSite": in a frame browsers keep it to themselves.
    setCookie(c, "maker_session", play.session, { path: "/site/maker" });
    const session = maker === "cookie" ? "" : `?session=${play.session}`;
    return c.redirect(`play${session}#exitUrl=${home(c)}`, 303);
  });
  app.get("/site/maker/play", (c) => {
    const play = playing(c);
    if (!play) return c.html(notice("Your game session has expired"), 403);
    const script = html`<script type="module" src="game.js"></script>`;
    return c.html(gameTable(play.name, "Loading…", ways(home(c)), script));
  });
  app.get("/site/maker/game.js", (c) => c.body(gameModule, 200, { "Content-Type": "text/javascript" }));
  app.post("/site/maker/:work{look|spin}", (c) => {
    const play = playing(c);
    if (!play) return c.json({ outcome: "Your game session has expired" });
    const outcome = c.req.param("work") === "spin" ? spin(site, play) : "Play for money";
    return c.json({ outcome, balance: show(play) });
  });
};
