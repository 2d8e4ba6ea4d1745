import { setTimeout as wait } from "node:timers/promises";
import type { Context } from "hono";
import type { BackOffice } from "./backOffice.ts";
import { catalogue, type GameRecord, imageNameOf } from "./catalogue.ts";
import { pictureAddress } from "./pictures.ts";

type Lobby = { games: number; demo?: boolean; tournament?: boolean; delay?: number; message?: string };

/** How a provider's list comes; who isn't named here has two dozen games. */
const lobbies: Record<string, Lobby> = {
  "pragmatic-play": { games: 60, demo: true },
  "joker-gaming": { games: 40, demo: true, tournament: true },
  "grand-arcade": { games: 5000, demo: true },
  "cherry-orchard": { games: 0 },
  "silent-spin": { games: 0, message: "Ug396 no response" },
  "turtle-bay": { games: 24, delay: 3000 },
};
const lobbyOf = (brand: string): Lobby => lobbies[brand] ?? { games: 24 };

const kinds =
  "Golden,Silver,Hidden,Northern,Lucky,Wild,Quiet,Crimson,Emerald,Frozen,Ancient,Dancing,Royal,Little";
const things =
  "Lantern,Dragon,River,Temple,Orchid,Pirate,Comet,Tiger,Garden,Harbour,Phoenix,Carnival,Island,Mountain,Book";
const parts = [kinds.split(","), things.split(",")] as const;

const nameAt = (place: number) => {
  if (place === 7) return "The Crimson Comet And The Seven Gates Of The Northern Sky";
  const [first, second] = parts;
  const round = Math.floor(place / (first.length * second.length));
  const name = `${first[place % first.length]} ${second[place % second.length]}`;
  return round ? `${name} ${round + 1}` : name;
};

const filterTypes = [
  ["TOP", "Popular"],
  ["New"],
  [" popular "],
  null,
  ["Jackpot", "TOP"],
  [],
  ["new", "Jackpot"],
];

/** Ids begin with their provider's own number, so that a game can be told from another provider's. */
export const idOf = (provider: GameRecord, place: number) => provider.game_id * 10_000 + place;

const entry = (c: Context, provider: GameRecord, place: number) => {
  const { name } = lobbyGame(provider, place);
  const picture = pictureAddress(c, `games/${imageNameOf(name)}.png`);
  return {
    Name: name,
    ID: place % 2 ? idOf(provider, place) : String(idOf(provider, place)),
    SubID: "0",
    // Some addresses have two marks too many.
    ImgSrc: place % 5 === 4 ? picture.replace("//", "////") : picture,
    PlayLink: "",
    TryLink: "",
    Provider: provider.brand_slug,
    Description: "",
    IsHide: false,
    FilterTypes: filterTypes[place % filterTypes.length],
  };
};

const listPage = (c: Context, category: string, provider: GameRecord) => {
  const { games, demo } = lobbyOf(provider.brand_slug);
  return {
    device: "mobile",
    this_category: category,
    this_game_code: provider.game_code,
    cat: category,
    brand: provider.brand_slug,
    data: {
      Title: provider.game_name,
      Slots: Array.from({ length: games }, (_, place) => entry(c, provider, place)),
      GameFilterTypes: games ? ["New", "TOP", "Popular", "Jackpot"] : [],
      IsMaintenance: false,
      HasDemo: demo ? 1 : 0,
    },
  };
};

export const lobbyGame = (provider: GameRecord, place: number) => {
  const { demo = false, tournament } = lobbyOf(provider.brand_slug);
  return { name: tournament && place === 13 ? "Tournament" : nameAt(place), demo };
};

export const addLobbies = (backOffice: BackOffice) => {
  for (const category of ["slots", "fish-hunter"])
    backOffice.get(`/${category}/:brand`, async (c) => {
      const provider = catalogue[category]?.find((record) => record.brand_slug === c.req.param("brand"));
      if (!provider) return c.json({ message: "Undefined variable: slots_data" });
      const { delay, message } = lobbyOf(provider.brand_slug);
      if (delay) await wait(delay);
      return c.json(message ? { message } : { data: listPage(c, category, provider) });
    });

  // The providers' doors that are open to a player: 0 stands for all.
  backOffice.get("/getPGIDs", (c) => {
    const { player } = c.var.session;
    if (!player) return c.json({ data: [] });
    return c.json({ data: player.providersClosed ? [5, 7] : [5, 0, 7] });
  });
};
