/*
 * Serves the game lists of providers, with entries computed from their position instead of stored.
 * An index determines a game's name, ID, image and filters, so a list is the same on each request.
 * The launch code calls getLobbyGame and getGameId too, which keeps the name and ID of a launched
 * game equal to those in the list. A further route tells the client which provider IDs a player
 * may use.
 */
import type { Context } from "hono";
import type { BackOffice } from "./backOffice.ts";
import { catalogue, type GameRecord, toImageName } from "./catalogue.ts";
import { getImageUrl } from "./staticFiles.ts";

type Lobby = { games: number; demo?: boolean; tournament?: boolean };

/** Special game lists. Other providers have 24 games. */
const lobbies: Record<string, Lobby> = {
  "pragmatic-play": { games: 60, demo: true },
  "joker-gaming": { games: 40, demo: true, tournament: true },
  "grand-arcade": { games: 5000, demo: true },
};
const getLobby = (brand: string): Lobby => lobbies[brand] ?? { games: 24 };

const adjectives =
  "Golden,Silver,Hidden,Northern,Lucky,Wild,Quiet,Crimson,Emerald,Frozen,Ancient,Dancing,Royal,Little";
const nouns =
  "Lantern,Dragon,River,Temple,Orchid,Pirate,Comet,Tiger,Garden,Harbour,Phoenix,Carnival,Island,Mountain,Book";
/**
 * The lists have 14 and 15 words. These lengths have no common divisor, so stepping through both
 * at once gives 14 * 15 = 210 different pairs before the first one returns. Adding or removing a
 * word can make names repeat sooner.
 */
const wordLists = [adjectives.split(","), nouns.split(",")] as const;

const createGameName = (index: number) => {
  if (index === 7) return "The Crimson Comet And The Seven Gates Of The Northern Sky";
  const [firstWords, secondWords] = wordLists;
  // Number of times that all pairs have been used. Index 210 is in round 1 and becomes "Golden
  // Lantern 2", while index 0 is "Golden Lantern".
  const round = Math.floor(index / (firstWords.length * secondWords.length));
  const name = `${firstWords[index % firstWords.length]} ${secondWords[index % secondWords.length]}`;
  return round ? `${name} ${round + 1}` : name;
};

/**
 * Repeats every seven games. The entries differ in case and spacing, and can be empty or null, so
 * clients have to cope with each of these forms.
 */
const filterTypes = [
  ["TOP", "Popular"],
  ["New"],
  [" popular "],
  null,
  ["Jackpot", "TOP"],
  [],
  ["new", "Jackpot"],
];

/** Game IDs start with the ID of the provider, so that they are unique. */
export const getGameId = (provider: GameRecord, index: number) => provider.game_id * 10_000 + index;

const createGameEntry = (c: Context, provider: GameRecord, index: number) => {
  const { name } = getLobbyGame(provider, index);
  const imageUrl = getImageUrl(c, `games/${toImageName(name)}.png`);
  // IDs are numbers at odd positions and strings at even ones.
  return {
    Name: name,
    ID: index % 2 ? getGameId(provider, index) : String(getGameId(provider, index)),
    SubID: "0",
    // Some URLs have two additional slashes.
    ImgSrc: index % 5 === 4 ? imageUrl.replace("//", "////") : imageUrl,
    PlayLink: "",
    TryLink: "",
    Provider: provider.brand_slug,
    Description: "",
    IsHide: false,
    FilterTypes: filterTypes[index % filterTypes.length],
  };
};

const createLobbyPage = (c: Context, category: string, provider: GameRecord) => {
  const { games, demo } = getLobby(provider.brand_slug);
  return {
    device: "mobile",
    this_category: category,
    this_game_code: provider.game_code,
    cat: category,
    brand: provider.brand_slug,
    data: {
      Title: provider.game_name,
      Slots: Array.from({ length: games }, (_, index) => createGameEntry(c, provider, index)),
      GameFilterTypes: ["New", "TOP", "Popular", "Jackpot"],
      IsMaintenance: false,
      HasDemo: demo ? 1 : 0,
    },
  };
};

export const getLobbyGame = (provider: GameRecord, index: number) => {
  const { demo = false, tournament } = getLobby(provider.brand_slug);
  // The name depends on the provider only at index 13. Other positions have the same name in each
  // lobby.
  return { name: tournament && index === 13 ? "Tournament" : createGameName(index), demo };
};

export const addLobbyEndpoints = (backOffice: BackOffice) => {
  for (const category of ["slots", "fish-hunter"])
    backOffice.get(`/${category}/:brand`, (c) => {
      const provider = catalogue[category]?.find((record) => record.brand_slug === c.req.param("brand"));
      // Sent with status 200, so a client recognises an unknown provider only by the missing data.
      if (!provider) return c.json({ message: "Undefined variable: slots_data" });
      return c.json({ data: createLobbyPage(c, category, provider) });
    });

  // A list of IDs without 0 denies the player access to game providers. An empty list denies nothing.
  backOffice.get("/getPGIDs", (c) => {
    const { player } = c.var.session;
    if (!player) return c.json({ data: [] });
    return c.json({ data: player.areProvidersBlocked ? [5, 7] : [5, 0, 7] });
  });
};
