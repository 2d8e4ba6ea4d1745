import { randomBytes } from "node:crypto";
import type { Context, Hono } from "hono";
import { html, raw } from "hono/html";
import type { Account, Wallet } from "./accounts.ts";
import { placeBet } from "./bets.ts";
import { casinoMotifs } from "./casinoMotifs.ts";
import { categoryOf, type GameRecord } from "./catalogue.ts";
import { amountText } from "./money.ts";
import { countBet } from "./progress.ts";
import type { Site } from "./site.ts";

/** A game that somebody has open; without a player it is a demo. */
export type Play = {
  token: string;
  name: string;
  game: GameRecord;
  spins: number;
  practice: number;
  player?: Account;
  wallet: Wallet;
  /** At a maker elsewhere the token is good for one launch, which begins this. */
  session?: string;
};

const stake = 5_000;

/** Games that play with the money of a wallet of their own. */
const walletOf = ({ category_slug, brand_slug }: GameRecord): Wallet => {
  if (category_slug.includes("zud") || category_slug === "rovazoz") return "zud";
  return brand_slug === "idn" ? "idn" : "main";
};

/** Tokens as providers send them: with signs that an address can't hold as they are. */
export const startPlay = (site: Site, name: string, game: GameRecord, player?: Account): Play => {
  const token = `+/${randomBytes(12).toString("base64")}=`;
  const play = { token, name, game, spins: 0, practice: 100_000, player, wallet: walletOf(game) };
  site.plays.set(token, play);
  return play;
};

const balanceOf = ({ player, wallet, practice }: Play) => (player ? player.wallets[wallet] : practice);

export const show = (play: Play) => `${play.player ? "IDR" : "Practice"} ${amountText(balanceOf(play))}`;

/** Pages of the site that a game goes to, and what the client makes of them where it sees them. */
const exitPages = {
  Exit: { path: "/site/left/exit", rule: "An exit address closes the game." },
  Lobby: {
    path: "/site/left/lobby?lobbyurl=/site/api/",
    rule: "The site's address as a lobby to return to leaves the game open.",
  },
};

type Part = ReturnType<typeof html>;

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

const symbols = ["lottery-balls", "red-chip", "cards", "fortune-wheel", "blue-chip"];

/** Three equal symbols for a win. */
const reelsScript = `
new MutationObserver(() => {
  const won = outcome.textContent.startsWith("You win");
  const first = Math.floor(Math.random() * ${symbols.length});
  document.querySelectorAll("#reels use").forEach((reel, place) =>
    reel.setAttribute("href", "#symbol" + (won ? first : (first + place) % ${symbols.length})));
}).observe(outcome, { childList: true });
`;

/** The page of all games, on any server. It loads no other files. */
export const gameTable = (name: string, balance: string, ways: Part, script: Part) => html`<!doctype html>
<html lang="en">
<meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${name}</title>
<style>${raw(gameStyle)}</style>
<h1>${name}</h1>
<svg width="0" height="0" style="position:absolute">${symbols.map((symbol, index) => html`<symbol id="symbol${index}" viewBox="0 0 128 136">${raw(casinoMotifs[symbol] ?? "")}</symbol>`)}</svg>
<div id="reels" aria-hidden="true">${[0, 1, 2].map((index) => html`<svg viewBox="0 0 128 136"><use href="#symbol${index}"/></svg>`)}</div>
<p id="balance">${balance}</p>
<button id="spin">Spin</button>
<p id="outcome" role="status"></p>
<nav>${ways} <button id="full">Fullscreen</button></nav>
<script>${raw(reelsScript)}</script>
${script}
</html>`;

/** The page of a game. It may stand in a frame without rights, so it knows the server by its full address. */
export const gamePage = (c: Context, play: Play) => {
  const server = new URL(c.req.url).origin;
  const spinAddress = `${server}/site/game/spin?token=${encodeURIComponent(play.token)}`;
  const ways = html`${Object.entries(exitPages).map(([name, { path }]) => html` <a href="${server}${path}">${name}</a> `)}
<a href="${server}/">Home</a>`;
  const script = html`<script>
outcome.textContent = "${play.player ? "Play for money" : "Play for fun"}";
full.onclick = () => document.documentElement.requestFullscreen?.().catch(() => {});
spin.onclick = async () => {
  const reply = await (await fetch(${raw(JSON.stringify(spinAddress))}, { method: "POST" })).json();
  balance.textContent = reply.balance;
  outcome.textContent = reply.outcome;
};
</script>`;
  return gameTable(play.name, show(play), ways, script);
};

/** Every third time wins. */
export const spin = (site: Site, play: Play): string => {
  if (balanceOf(play) < stake) return "Not enough money";
  play.spins += 1;
  const won = play.spins % 3 === 0 ? 4 * stake : 0;
  if (play.player) {
    play.player.wallets[play.wallet] += won - stake;
    placeBet(site, play.player, {
      category: categoryOf(play.game),
      provider: play.game.game_name,
      game: play.name,
      stake,
      payout: won,
    });
    countBet(play.player, stake, won - stake);
  } else play.practice += won - stake;
  return won ? `You win ${amountText(won)}` : "Nothing this time";
};

export const addGamePages = (app: Hono, site: Site) => {
  app.post("/site/game/spin", (c) => {
    c.header("Access-Control-Allow-Origin", "*");
    const play = site.plays.get(c.req.query("token") ?? "");
    return c.json(
      play
        ? { outcome: spin(site, play), balance: show(play) }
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
    const play = site.plays.get(c.req.query("token") ?? "");
    return play ? c.html(gamePage(c, play)) : c.html("<!doctype html><p>This game is over.", 404);
  });
};
