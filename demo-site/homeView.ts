import type { Context } from "hono";
import type { BackOffice } from "./backOffice.ts";
import { catalogue, imageNameOf } from "./catalogue.ts";
import { kindOf, type Movement } from "./movements.ts";
import { pictureAddress } from "./pictures.ts";
import { shortAmountText } from "./shortAmountText.ts";
import type { Site } from "./site.ts";

/** Players and bets from before this server started. */
const earlier = { players: 8_214, bets: 184_223 };

const providers = ["Ruby Reels", "Jester Studio", "Grand Arcade"];

/** A shortcut to a game: by the game's own code, or by one that its provider's slug is a part of. */
const shortcut = (name: string, category: string, code: string, index: number) => {
  const provider = providers[index % providers.length] ?? "";
  const picture = imageNameOf(name);
  const logo = `${imageNameOf(provider)}.png`;
  return {
    game_name: name,
    game_id: index % 2 ? 700 + index : String(700 + index),
    // Some file names have no extension. Late in the list, one of the two images may be missing.
    img_src: index === 12 ? null : `${picture}${index % 2 ? "" : ".png"}`,
    category_slug: category,
    [index % 3 ? "game_code" : "provider_code"]: code,
    game_icon: index === 8 ? null : `${picture}-icon.png`,
    brand_name: provider,
    provider_logo: logo,
    provider_logo_img_src: logo,
    game_provider_name: provider,
    game_type: index % 3 ? category : "hot_game",
  };
};

const toGame = (category: string, place: number, index: number) => {
  const record = catalogue[category]?.[place];
  return shortcut(record?.game_name ?? "", category, record?.game_code ?? "", index);
};

const hotGames = [
  shortcut("Lantern Olympus", "slots", "pragmatic-play", 0),
  shortcut("Jungle Drums", "slots", "joker-gaming-114", 1),
  toGame("casino", 0, 2),
  toGame("fish-hunter", 1, 3),
  toGame("sports", 0, 4),
  toGame("casino", 2, 5),
  toGame("poker", 0, 6),
  toGame("live", 0, 7),
  toGame("sports", 2, 8),
  toGame("3d-games", 0, 9),
  toGame("lottery", 1, 10),
  toGame("e-games", 0, 11),
  // Taken out of the catalogue since: nothing lies behind it.
  shortcut("Forgotten Treasure", "slots", "closed-studio", 12),
  toGame("casino", 5, 13),
];
const newGames = [
  toGame("e-games", 3, 0),
  shortcut("Paper Dragons", "slots", "grand-arcade", 1),
  toGame("keno", 0, 2),
  toGame("rng", 0, 3),
  toGame("3d-games", 1, 4),
  toGame("cockfight", 2, 5),
  toGame("lottery", 2, 6),
];
const recommendedGames = [
  toGame("casino", 0, 0),
  toGame("casino", 1, 1),
  shortcut("Tea House", "slots", "pragmatic-play-vs20tea", 2),
  toGame("live", 1, 3),
  toGame("casino", 3, 4),
  toGame("fish-hunter", 0, 5),
  toGame("casino", 6, 6),
  toGame("casino", 7, 7),
  toGame("sports", 1, 8),
];

const homeInfo = [
  { image: "fast-deposits-800x300.png", title: "Fast deposits", description: "Day and night", type: "1" },
  { image: "weekly-races-800x300", title: "Weekly races", description: "Every Saturday", type: "1" },
  { image: "play-with-care-800x300.png", title: null, description: null, type: "2" },
];

const mask = (name: string) => `${name.slice(0, 2)}***${name.slice(-1)}`;

const latest = (movements: Movement[], kind: "deposit" | "withdrawal") =>
  movements
    .filter((movement) => movement.status === "confirmed" && kindOf(movement) === kind)
    .slice(0, 10)
    .map(({ id, amount, holder, at }) => ({
      _id: String(id),
      // Whole amounts are numbers, the others texts.
      amount: Number.isInteger(amount) ? amount : amount.toFixed(2),
      user_fund_accname: mask(holder),
      created_at: new Date(at).toISOString().replace("Z", "000Z"),
    }));

/** A picture, or a page of the site's own in which the server of the pictures is still to be named. */
const popupBanner = (c: Context, kind: string) => ({
  rowId: 101,
  name: "Welcome bonus",
  image: pictureAddress(c, "popup/100--welcome-bonus-600x700.png"),
  url: "https://races.example/welcome",
  img_type: kind === "page" ? "1" : "0",
  multipleImgName: `<p><b>Welcome!</b> Two gifts for your first week:</p>
<p><img src="{{S3_Servername}}/popup/first-gift-500x200.png" alt="First gift"></p>
<p><img src="{{S3_Servername}}/popup/second-gift-500x200.png" alt="Second gift"></p>`,
  status: "1",
});

const fullView = (c: Context, site: Site) => ({
  hotGames: Object.fromEntries(hotGames.entries()),
  new_games: null,
  newGames,
  recommended_games: recommendedGames,
  hot_recomend_games: recommendedGames.slice(0, 3),
  top_games: hotGames.slice(0, 3),
  homeInfoList: homeInfo,
  hkgp_lottery_results: [],
  zud_lottery_results: [],
  is_show_zud_lottery_results: true,
  last_withdrawals: latest(site.movements, "withdrawal"),
  last_deposits: latest(site.movements, "deposit"),
  ttl_deposit: shortAmountText(earlier.bets + site.bets.length),
  total_users: shortAmountText(earlier.players + site.accounts.length),
  "device ": "mobile",
  progressive_img: "jackpot-1000x240.png",
  ...(site.settings.popup !== "none" && { popup_banner: popupBanner(c, site.settings.popup) }),
  popup_banner_status: 1,
});

export const addHomeView = (backOffice: BackOffice, site: Site) => {
  backOffice.get("/getHomeView", (c) => {
    const { home } = site.settings;
    if (home === "fails") return c.json({ exception: "ErrorException", message: "Server Error" }, 500);
    return c.json({ data: home === "empty" ? {} : fullView(c, site) });
  });
};
