/*
 * Starts games. The two path routes find a provider by category and brand, then list its games or
 * launch it. The route /subGameLaunch launches one game by its ID, and /getGameViewByID launches a
 * few providers by brand alone. A launch first creates a game session with startGameSession and
 * then responds through sendLaunch, which applies the setting for foreign games. IDs built with
 * getGameId, here or in the lobbies, are taken apart again by findGame.
 */
import type { Context } from "hono";
import type { BackOffice, BackOfficeEnv } from "./backOffice.ts";
import { allGames, type GameRecord } from "./catalogue.ts";
import { createExternalLaunch } from "./externalProvider.ts";
import { type GameSession, renderGamePage, startGameSession } from "./gamePage.ts";
import { getGameId, getLobbyGame } from "./lobbies.ts";
import { readJson } from "./requestBody.ts";
import { sendUnauthorized } from "./sessions.ts";
import type { Site } from "./site.ts";
import { getImageUrl } from "./staticFiles.ts";

type LaunchKind = "source" | "token" | "games" | "keyedGames" | "refused";

/** Responses of special games. Other games respond with their URL. */
const launchKinds: Record<string, LaunchKind> = {
  "source-casino": "source",
  "royal-token": "token",
  "casino-collection": "games",
  "village-arena": "games",
  "city-pools": "keyedGames",
  "thunder-dice": "refused",
};

/**
 * The origin comes from the request, so the URL points to the host and port that the client used.
 * Encoding keeps names with spaces or slashes in one path segment.
 */
const getGameUrl = (c: Context, game: string) =>
  `${new URL(c.req.url).origin}/site/game/${encodeURIComponent(game)}`;

const getLaunchUrl = (c: Context, game: string, { token }: GameSession) =>
  `${getGameUrl(c, game)}?token=${encodeURIComponent(token)}`;

/** Responds with `launchData`, or with the external provider's launch if the setting `games` is "foreign". */
const sendLaunch = (c: Context, site: Site, gameSession: GameSession, launchData: object) =>
  c.json(
    site.settings.games === "foreign" ? createExternalLaunch(c, site, gameSession) : { data: launchData },
  );

/**
 * The position of a room is the index that createSubGames puts into the ID and that findGame uses
 * to get the name back. Another order would give existing IDs other names.
 */
const rooms = ["Morning", "Noon", "Evening", "Midnight"];

/** Games of a provider that responds with several games to choose from, as an array. */
const createSubGames = (c: Context, parent: GameRecord) =>
  rooms.map((room, index) => ({
    game_name: `${parent.game_name} ${room}`,
    ImgSrc: getImageUrl(c, `games/${parent.brand_slug}-${room.toLowerCase()}-220x220.png`),
    game_code: parent.game_code,
    ID: String(getGameId(parent, index)),
    brand_slug: `${parent.brand_slug}-${index + 1}`,
    category_slug: parent.category_slug,
    // Only the first game has a demo.
    ...(index === 0 && { has_demo: true }),
    SubID: String(index),
  }));

/**
 * Unlike createSubGames, this returns an object with the keys pool_1 to pool_4, and each ID is the
 * game code followed by the index instead of a number from getGameId.
 */
const createKeyedSubGames = (c: Context, parent: GameRecord) =>
  Object.fromEntries(
    rooms.map((room, index) => [
      `pool_${index + 1}`,
      {
        Name: `${parent.game_name} ${room}`,
        game_id: `${parent.game_code}${index}`,
        play_type: "live",
        ImgSrc: getImageUrl(c, `games/${parent.brand_slug}-${room.toLowerCase()}-220x220.png`),
        brand_slug: `${parent.brand_slug}-${index + 1}`,
        category_slug: parent.category_slug,
      },
    ]),
  );

const launchGame = (c: Context<BackOfficeEnv>, site: Site, slug: string, brand: string) => {
  const games = allGames.filter((record) => record.category_slug === slug);
  // An exact brand has priority. Otherwise, a numbered brand from a list leads to its parent:
  // village-arena-2 finds village-arena. The hyphen in the prefix prevents a match with a brand
  // that merely begins with the same letters.
  const game =
    games.find((record) => record.brand_slug === brand) ??
    games.find((parent) => brand.startsWith(`${parent.brand_slug}-`));
  if (!game) return undefined;
  // Looks up the requested brand, not that of the record found. So village-arena responds with its
  // list, while village-arena-2 has no kind and is launched instead of listing the same games
  // again.
  const kind = launchKinds[brand];
  // Lists are sent before the check for a player, so they are also available without a login.
  if (kind === "games") return c.json({ data: createSubGames(c, game) });
  if (kind === "keyedGames") return c.json({ data: createKeyedSubGames(c, game) });

  const { player } = c.var.session;
  if (!player) return sendUnauthorized(c);
  if (kind === "refused") return c.json({ message: "This game is closed until tomorrow morning." }, 422);
  // Has to stay below the checks above, so that lists, visitors and refused games don't start a
  // game session.
  const gameSession = startGameSession(site, game.game_name, game, player);
  if (kind === "source")
    return sendLaunch(c, site, gameSession, {
      GameUrlSrc: getLaunchUrl(c, brand, gameSession),
      isDisabled: false,
    });
  // Here the URL has no token. The client gets the token as a separate field.
  if (kind === "token")
    return sendLaunch(c, site, gameSession, {
      url: getGameUrl(c, brand),
      username: player.userName,
      token: gameSession.token,
      lobby: new URL("/", c.req.url).href,
      lang: "en",
      player_id: player.id,
    });
  return sendLaunch(c, site, gameSession, { launch_url: getLaunchUrl(c, brand, gameSession) });
};

/** Finds a game by its ID. Returns `undefined` if the game code belongs to another provider. */
const findGame = (gameId: string, gameCode: string) => {
  // Text that isn't a number becomes NaN, which equals no provider's ID, so the search below finds
  // nothing.
  const id = Number(gameId);
  // Accepts the provider's own ID or that of one of its games. With a provider ID of 12, both 12
  // and 120003 match, because 120003 / 10,000 rounds down to 12. The second one has index 3.
  const provider = allGames.find(
    (game) => game.game_code === gameCode && [id, Math.floor(id / 10_000)].includes(game.game_id),
  );
  if (!provider) return undefined;
  const index = id - getGameId(provider, 0);
  // Must come before the index is used for a name: for the provider's own ID 12, the index would
  // be 12 - 120000 = -119988.
  if (id === provider.game_id)
    return { name: provider.game_name, demo: provider.has_demo === true, provider, index };
  // Builds the same names as createSubGames, and like there, only index 0 has a demo.
  if (launchKinds[provider.brand_slug] === "games")
    return { name: `${provider.game_name} ${rooms[index]}`, demo: index === 0, provider, index };
  return { ...getLobbyGame(provider, index), provider, index };
};

/**
 * Brands that /getGameViewByID launches without a choice of games. It refuses others with status
 * 422.
 */
const directProviders = ["simpleplay", "realtime-gaming", "sbo"];

export const addLaunchEndpoints = (backOffice: BackOffice, site: Site) => {
  backOffice.get("/subGameLaunch", (c) => {
    const { isDemo, gameID = "", gameCode = "" } = c.req.query();
    const { player } = c.var.session;
    // Only demos can be started without a login.
    if (isDemo !== "1" && !player) return sendUnauthorized(c);
    const game = findGame(gameID, gameCode);
    if (!game) return c.json({ message: `${gameCode} has no game ${gameID}.` }, 422);
    if (isDemo === "1" && !game.demo) return c.json({ message: "This game can't be tried." }, 422);
    // A demo session gets no player, even if somebody is logged in.
    const gameSession = startGameSession(site, game.name, game.provider, isDemo === "1" ? undefined : player);
    // One game responds with HTML instead of a URL.
    if (game.provider.brand_slug === "pragmatic-play" && game.index === 1)
      return sendLaunch(c, site, gameSession, { html: renderGamePage(c, gameSession).toString() });
    return sendLaunch(c, site, gameSession, { GameUrlSrc: getLaunchUrl(c, game.name, gameSession) });
  });

  backOffice.post("/getGameViewByID", async (c) => {
    const { GameBrand } = await readJson(c);
    const { player } = c.var.session;
    if (!player) return sendUnauthorized(c);
    const game = allGames.find((record) => record.brand_slug === GameBrand);
    if (!game || !directProviders.includes(game.brand_slug))
      return c.json({ message: "This provider has a lobby." }, 422);
    const gameSession = startGameSession(site, game.game_name, game, player);
    return sendLaunch(c, site, gameSession, { GameUrlSrc: getLaunchUrl(c, gameSession.name, gameSession) });
  });

  // Paths such as "casino/golden-hall", or "casino/zud-casino/zud-live" for a game with a separate wallet.
  backOffice.get("/:slug/:brand", (c, next) => {
    // If no game matches, launchGame returns undefined and next passes the request on to handlers
    // that are registered later.
    return launchGame(c, site, c.req.param("slug"), c.req.param("brand")) ?? next();
  });
  backOffice.get("/:category/:slug/:brand", (c, next) => {
    // The first segment is ignored. For casino/zud-casino/zud-live, the record needs the category
    // zud-casino and the brand zud-live.
    return launchGame(c, site, c.req.param("slug"), c.req.param("brand")) ?? next();
  });
};
