import { setTimeout as wait } from "node:timers/promises";
import type { Context } from "hono";
import type { BackOffice, BackOfficeEnv } from "./backOffice.ts";
import { allGames, type GameRecord } from "./catalogue.ts";
import { makerAnswer } from "./gameMaker.ts";
import { gamePage, type Play, startPlay } from "./gamePage.ts";
import { idOf, lobbyGame } from "./lobbies.ts";
import { pictureAddress } from "./pictures.ts";
import { jsonFields } from "./requestBody.ts";
import { memberOnly } from "./sessions.ts";
import type { Site } from "./site.ts";

type Answer =
  "address" | "source" | "token" | "games" | "keyedGames" | "refused" | "gone" | "garbled" | "slow";

/** What comes when a game is asked for; who isn't named here answers with the address to play at. */
const answers: Record<string, Answer> = {
  "source-casino": "source",
  "royal-token": "token",
  "casino-collection": "games",
  "village-arena": "games",
  "city-pools": "keyedGames",
  "thunder-dice": "refused",
  "table-of-nine": "gone",
  "rainbow-wheel": "garbled",
  "night-racing": "slow",
};

const gameAddress = (c: Context, game: string) =>
  `${new URL(c.req.url).origin}/site/game/${encodeURIComponent(game)}`;

const withToken = (c: Context, game: string, { token }: Play) =>
  `${gameAddress(c, game)}?token=${encodeURIComponent(token)}`;

/** Games of the site's own begin as `own` says, those of a maker elsewhere in his way. */
const answer = (c: Context, site: Site, play: Play, own: object) =>
  c.json(site.settings.games === "foreign" ? makerAnswer(c, site, play) : { data: own });

const rooms = ["Morning", "Noon", "Evening", "Midnight"];

/** Some providers answer with a choice of games: as a list, or each under a key. */
const subGames = (c: Context, parent: GameRecord) =>
  rooms.map((room, place) => ({
    game_name: `${parent.game_name} ${room}`,
    ImgSrc: pictureAddress(c, `games/${parent.brand_slug}-${room.toLowerCase()}-220x220.png`),
    game_code: parent.game_code,
    ID: String(idOf(parent, place)),
    brand_slug: `${parent.brand_slug}-${place + 1}`,
    category_slug: parent.category_slug,
    // The first can be tried before it is played.
    ...(place === 0 && { has_demo: true }),
    SubID: String(place),
  }));

const keyedSubGames = (c: Context, parent: GameRecord) =>
  Object.fromEntries(
    rooms.map((room, place) => [
      `pool_${place + 1}`,
      {
        Name: `${parent.game_name} ${room}`,
        game_id: `${parent.game_code}${place}`,
        play_type: "live",
        ImgSrc: pictureAddress(c, `games/${parent.brand_slug}-${room.toLowerCase()}-220x220.png`),
        brand_slug: `${parent.brand_slug}-${place + 1}`,
        category_slug: parent.category_slug,
      },
    ]),
  );

const launch = async (c: Context<BackOfficeEnv>, site: Site, slug: string, brand: string) => {
  const games = allGames.filter((record) => record.category_slug === slug);
  const record = games.find((game) => game.brand_slug === brand);
  const game = record ?? games.find((parent) => brand.startsWith(`${parent.brand_slug}-`));
  if (!game) return undefined;
  const kind = answers[brand];
  if (kind === "games") return c.json({ data: subGames(c, game) });
  if (kind === "keyedGames") return c.json({ data: keyedSubGames(c, game) });

  const { player } = c.var.session;
  if (!player) return memberOnly(c);
  if (kind === "refused") return c.json({ message: "This game is closed until tomorrow morning." }, 422);
  if (kind === "gone")
    return c.json({ exception: "GoneHttpException", message: "This game has been taken down." }, 410);
  if (kind === "garbled") return c.html("<h1>502 Bad Gateway</h1>", 200);
  if (kind === "slow") await wait(3000);
  const play = startPlay(site, record ? game.game_name : brand, game, player);
  if (kind === "source")
    return answer(c, site, play, { GameUrlSrc: withToken(c, brand, play), isDisabled: false });
  if (kind === "token")
    return answer(c, site, play, {
      url: gameAddress(c, brand),
      username: player.userName,
      token: play.token,
      lobby: new URL("/", c.req.url).href,
      lang: "en",
      player_id: player.id,
    });
  return answer(c, site, play, { launch_url: withToken(c, brand, play) });
};

/** The game behind an id, if it belongs to the code that was sent with it. */
const findGame = (gameId: string, gameCode: string) => {
  const id = Number(gameId);
  const provider = allGames.find(
    (game) => game.game_code === gameCode && [id, Math.floor(id / 10_000)].includes(game.game_id),
  );
  if (!provider) return undefined;
  const place = id - idOf(provider, 0);
  if (id === provider.game_id)
    return { name: provider.game_name, demo: provider.has_demo === true, provider, place };
  if (answers[provider.brand_slug] === "games")
    return { name: `${provider.game_name} ${rooms[place]}`, demo: place === 0, provider, place };
  return { ...lobbyGame(provider, place), provider, place };
};

const directProviders = ["simpleplay", "realtime-gaming", "sbo"];

export const addLaunches = (backOffice: BackOffice, site: Site) => {
  backOffice.get("/subGameLaunch", (c) => {
    const { isDemo, gameID = "", gameCode = "" } = c.req.query();
    const { player } = c.var.session;
    if (isDemo !== "1" && !player) return memberOnly(c);
    const game = findGame(gameID, gameCode);
    if (!game) return c.json({ message: `${gameCode} has no game ${gameID}.` }, 422);
    if (isDemo === "1" && !game.demo) return c.json({ message: "This game can't be tried." }, 422);
    const play = startPlay(site, game.name, game.provider, isDemo === "1" ? undefined : player);
    // One game comes as a page instead of an address.
    if (game.provider.brand_slug === "pragmatic-play" && game.place === 1)
      return answer(c, site, play, { html: gamePage(c, play).toString() });
    return answer(c, site, play, { GameUrlSrc: withToken(c, game.name, play) });
  });

  backOffice.post("/getGameViewByID", async (c) => {
    const { GameBrand } = await jsonFields(c);
    const { player } = c.var.session;
    if (!player) return memberOnly(c);
    const game = allGames.find((one) => one.brand_slug === GameBrand);
    if (!game || !directProviders.includes(game.brand_slug))
      return c.json({ message: "This provider has a lobby." }, 422);
    const play = startPlay(site, game.brand_slug, game, player);
    return answer(c, site, play, { GameUrlSrc: withToken(c, play.name, play) });
  });

  // "casino/golden-hall"; with a wallet of its own also "casino/zud-casino/zud-live".
  backOffice.get("/:slug/:brand", async (c, next) => {
    return (await launch(c, site, c.req.param("slug"), c.req.param("brand"))) ?? next();
  });
  backOffice.get("/:category/:slug/:brand", async (c, next) => {
    return (await launch(c, site, c.req.param("slug"), c.req.param("brand"))) ?? next();
  });
};
