import { randomBytes } from "node:crypto";
import type { Context, Hono } from "hono";
import { html, raw } from "hono/html";
import type { Account, Wallet } from "./accounts.ts";
import { placeBet } from "./bets.ts";
import { casinoMotifs } from "./casinoMotifs.ts";
import { findCategory, type GameRecord, toImageName } from "./catalogue.ts";
import { formatAmount } from "./money.ts";
import { recordBetProgress } from "./progress.ts";
import type { Site } from "./site.ts";
import { getImageUrl } from "./staticFiles.ts";

/** An open game. Without `player`, it's a demo game. */
export type GameSession = {
  token: string;
  name: string;
  game: GameRecord;
  spins: number;
  demoBalance: number;
  player?: Account;
  wallet: Wallet;
  /** Session ID at an external game provider. It's created when the game starts, because the token only works once. */
  providerSessionId?: string;
};

const stake = 5_000;

const getWallet = ({ category_slug, brand_slug }: GameRecord): Wallet => {
  if (category_slug.includes("zud") || category_slug === "rovazoz") return "zud";
  return brand_slug === "idn" ? "idn" : "main";
};

/** The token contains characters that have to be encoded in a URL, like the tokens of real providers. */
export const startGameSession = (
  site: Site,
  name: string,
  game: GameRecord,
  player?: Account,
): GameSession => {
  const token = `+/${randomBytes(12).toString("base64")}=`;
  const gameSession = { token, name, game, spins: 0, demoBalance: 100_000, player, wallet: getWallet(game) };
  site.gameSessions.set(token, gameSession);
  return gameSession;
};

const getBalance = ({ player, wallet, demoBalance }: GameSession) =>
  player ? player.wallets[wallet] : demoBalance;

export const formatBalance = (gameSession: GameSession) =>
  `${gameSession.player ? "IDR" : "Practice"} ${formatAmount(getBalance(gameSession))}`;

/** Pages of the site that games link to. `rule` describes how the client reacts. */
const exitPages = {
  Exit: { path: "/site/left/exit", rule: "An exit address closes the game." },
  Lobby: {
    path: "/site/left/lobby?lobbyurl=/site/api/",
    rule: "The site's address as a lobby to return to leaves the game open.",
  },
};

type Html = ReturnType<typeof html>;

const gameStyle = `
body { margin: 0; min-height: 100vh; display: grid; place-content: center; justify-items: center; gap: 18px; background: radial-gradient(#8a35d6, #3a0f7a 45%, #12042e); color: #fff; font: 18px system-ui, sans-serif; text-align: center }
h1 { margin: 0; color: #ffd34d; font-size: 34px; text-shadow: 0 3px #4a1a07 }
p { margin: 0; min-height: 1.4em }
#balance { padding: 6px 20px; border-radius: 99px; background: #0006; font-weight: 700 }
#reels { display: flex; gap: 8px; padding: 12px; border: 4px solid #ffc32b; border-radius: 18px; background: #4a1a07; box-shadow: 0 8px 30px #0009 }
#reels svg { width: 84px; padding: 8px; border-radius: 10px; background: linear-gradient(#cfd6e6, #fff 30% 70%, #cfd6e6) }
#spin { padding: 14px 60px; border: 0; border-radius: 99px; background: linear-gradient(#ffe27a, #f59b0b); color: #4a1a07; font: 800 24px system-ui, sans-serif; box-shadow: 0 5px #a85a08 }
#spin:active { transform: translateY(4px); box-shadow: 0 1px #a85a08 }
nav { display: flex; flex-wrap: wrap; justify-content: center; gap: 8px; max-width: 340px }
nav > * { padding: 8px 12px; border: 1px solid #fff5; border-radius: 8px; background: none; color: #fff; font: 14px system-ui, sans-serif; text-decoration: none }
`;

/** SVG elements of the symbols on the reels. The first symbol is the game's own motif. */
const createSymbols = (c: Context, name: string) => [
  html`<image href="${getImageUrl(c, `reels/${toImageName(name)}.png`)}" width="128" height="136"/>`,
  ...["red-chip", "cards", "fortune-wheel", "blue-chip"].map((icon) => raw(casinoMotifs[icon] ?? "")),
];

/**
 * Shows the game's own motif three times, or three different symbols after "Nothing this time" and "Not enough money".
 */
const reelsScript = `
new MutationObserver(() => {
  const lost = outcome.textContent.startsWith("No");
  const symbols = document.querySelectorAll("symbol").length;
  const first = Math.floor(Math.random() * symbols);
  document.querySelectorAll("#reels use").forEach((reel, place) =>
    reel.setAttribute("href", "#symbol" + (lost ? (first + place) % symbols : 0)));
}).observe(outcome, { childList: true });
`;

/**
 * Page of a game. The caller adds the links and the script that plays the game. The balance has to follow the name,
 * because proxies that simulate a game provider read both from the page.
 */
export const renderGame = (
  c: Context,
  name: string,
  balance: string,
  links: Html,
  script: Html,
) => html`<!doctype html>
<html lang="en">
<meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${name}</title>
<style>${raw(gameStyle)}</style>
<h1>${name}</h1>
<p id="balance">${balance}</p>
<svg width="0" height="0" style="position:absolute">${createSymbols(c, name).map((symbol, index) => html`<symbol id="symbol${index}" viewBox="0 0 128 136">${symbol}</symbol>`)}</svg>
<div id="reels" aria-hidden="true">${[1, 2, 3].map(() => html`<svg viewBox="0 0 128 136"><use href="#symbol0"/></svg>`)}</div>
<button id="spin">Spin</button>
<p id="outcome" role="status"></p>
<nav>${links} <button id="full">Fullscreen</button></nav>
<script>${raw(reelsScript)}</script>
${script}
</html>`;

/** All URLs are absolute, so that the HTML doesn't depend on the URL at which it's shown. */
export const renderGamePage = (c: Context, gameSession: GameSession) => {
  const origin = new URL(c.req.url).origin;
  const spinUrl = `${origin}/site/game/spin?token=${encodeURIComponent(gameSession.token)}`;
  const links = html`${Object.entries(exitPages).map(([name, { path }]) => html` <a href="${origin}${path}">${name}</a> `)}
<a href="${origin}/">Home</a>`;
  const script = html`<script>
outcome.textContent = "${gameSession.player ? "Play for money" : "Play for fun"}";
full.onclick = () => document.documentElement.requestFullscreen?.().catch(() => {});
spin.onclick = async () => {
  const result = await (await fetch(${raw(JSON.stringify(spinUrl))}, { method: "POST" })).json();
  balance.textContent = result.balance;
  outcome.textContent = result.outcome;
};
</script>`;
  return renderGame(c, gameSession.name, formatBalance(gameSession), links, script);
};

/** Plays a round and returns its outcome as a text for the player. Every third round wins. */
export const spin = (site: Site, gameSession: GameSession): string => {
  if (getBalance(gameSession) < stake) return "Not enough money";
  gameSession.spins += 1;
  const payout = gameSession.spins % 3 === 0 ? 4 * stake : 0;
  if (gameSession.player) {
    gameSession.player.wallets[gameSession.wallet] += payout - stake;
    placeBet(site, gameSession.player, {
      category: findCategory(gameSession.game),
      provider: gameSession.game.game_name,
      game: gameSession.name,
      stake,
      payout,
    });
    recordBetProgress(gameSession.player, stake, payout - stake);
  } else gameSession.demoBalance += payout - stake;
  return payout ? `You win ${formatAmount(payout)}` : "Nothing this time";
};

export const addGamePages = (app: Hono, site: Site) => {
  app.post("/site/game/spin", (c) => {
    c.header("Access-Control-Allow-Origin", "*");
    const gameSession = site.gameSessions.get(c.req.query("token") ?? "");
    return c.json(
      gameSession
        ? { outcome: spin(site, gameSession), balance: formatBalance(gameSession) }
        : { outcome: "This game is over", balance: "" },
    );
  });
  for (const [name, { path, rule }] of Object.entries(exitPages))
    app.get(path.replace(/\?.*/, ""), (c) =>
      c.html(
        `<!doctype html><meta name="viewport" content="width=device-width"><title>${name}</title><p>${rule}`,
      ),
    );
  app.get("/site/game/:game", (c) => {
    const gameSession = site.gameSessions.get(c.req.query("token") ?? "");
    return gameSession
      ? c.html(renderGamePage(c, gameSession))
      : c.html("<!doctype html><p>This game is over.", 404);
  });
};
