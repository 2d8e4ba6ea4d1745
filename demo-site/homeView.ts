/*
 * Builds the data for the client's home page: shortcuts to games, promotional images, the latest
 * deposits and withdrawals, running counts and an optional pop-up. The shortcut lists are built
 * once, when the module loads, from the catalogue and a few fixed entries, and are shared by all
 * responses. The rest is worked out on each request from the current site, so new transactions,
 * bets and settings show up at once. The settings can also make the endpoint fail or return an
 * empty view.
 */
import type { Context } from "hono";
import type { BackOffice } from "./backOffice.ts";
import { catalogue, toImageName } from "./catalogue.ts";
import { formatShortAmount } from "./formatShortAmount.ts";
import type { Site } from "./site.ts";
import { getImageUrl } from "./staticFiles.ts";
import { getTransactionKind, type Transaction } from "./transactions.ts";

/** Numbers of players and bets before the start of the server. */
const earlierCounts = { players: 8_214, bets: 184_223 };

const providers = ["Ruby Reels", "Jester Studio", "Grand Arcade"];

/** Shortcut to a game. `code` is the game's code, or a string that contains the slug of its provider. */
const createShortcut = (name: string, category: string, code: string, index: number) => {
  // Providers rotate with the position and have no link to the code: position 4 gives 4 % 3 = 1,
  // "Jester Studio".
  const provider = providers[index % providers.length] ?? "";
  const imageName = toImageName(name);
  const logo = `${toImageName(provider)}.png`;
  // The position decides the shape of the entry, so moving a game in its list changes its fields.
  // Position 3 has the numeric id 703, an image without extension, a `provider_code` and the type
  // "hot_game". Position 4 has the text id "704", an image ending in ".png", a `game_code` and its
  // category as type.
  return {
    game_name: name,
    game_id: index % 2 ? 700 + index : String(700 + index),
    // Some file names have no extension.
    img_src: `${imageName}${index % 2 ? "" : ".png"}`,
    category_slug: category,
    [index % 3 ? "game_code" : "provider_code"]: code,
    game_icon: index === 8 ? null : `${imageName}-icon.png`,
    brand_name: provider,
    provider_logo: logo,
    provider_logo_img_src: logo,
    game_provider_name: provider,
    game_type: index % 3 ? category : "hot_game",
  };
};

/**
 * `gameIndex` is the place in the catalogue's category, while `index` is the place in the shortcut
 * list. A place that doesn't exist gives an empty name and code instead of an error, so changes to
 * the catalogue's order need a look at the lists below.
 */
const createGameShortcut = (category: string, gameIndex: number, index: number) => {
  const record = catalogue[category]?.[gameIndex];
  return createShortcut(record?.game_name ?? "", category, record?.game_code ?? "", index);
};

/**
 * The last argument has to follow the entry's place in the list, because it sets the id and the
 * shape of the shortcut. Ids are unique only within one list.
 */
const hotGames = [
  createShortcut("Lantern Olympus", "slots", "pragmatic-play", 0),
  createShortcut("Jungle Drums", "slots", "joker-gaming-114", 1),
  createGameShortcut("casino", 0, 2),
  createGameShortcut("fish-hunter", 1, 3),
  createGameShortcut("sports", 0, 4),
  createGameShortcut("casino", 2, 5),
  createGameShortcut("poker", 0, 6),
  createGameShortcut("live", 0, 7),
  createGameShortcut("sports", 2, 8),
  createGameShortcut("3d-games", 0, 9),
  createGameShortcut("lottery", 1, 10),
  createGameShortcut("e-games", 0, 11),
  createGameShortcut("casino", 5, 12),
];
const newGames = [
  createGameShortcut("e-games", 3, 0),
  createShortcut("Paper Dragons", "slots", "grand-arcade", 1),
  createGameShortcut("keno", 0, 2),
  createGameShortcut("rng", 0, 3),
  createGameShortcut("3d-games", 1, 4),
  createGameShortcut("cockfight", 2, 5),
  createGameShortcut("lottery", 2, 6),
];
/**
 * The first three entries are also sent as `hot_recomend_games`, so their order matters.
 */
const recommendedGames = [
  createGameShortcut("casino", 0, 0),
  createGameShortcut("casino", 1, 1),
  createShortcut("Tea House", "slots", "pragmatic-play-vs20tea", 2),
  createGameShortcut("live", 1, 3),
  createGameShortcut("casino", 3, 4),
  createGameShortcut("fish-hunter", 0, 5),
  createGameShortcut("casino", 6, 6),
  createGameShortcut("casino", 7, 7),
  createGameShortcut("sports", 1, 8),
];

const homeInfo = [
  { image: "fast-deposits-800x300.png", title: "Fast deposits", description: "Day and night", type: "1" },
  { image: "weekly-races-800x300", title: "Weekly races", description: "Every Saturday", type: "1" },
  { image: "play-with-care-800x300.png", title: null, description: null, type: "2" },
];

/**
 * The number of asterisks is fixed, so the length of the name stays hidden: "demo" becomes
 * "de***o".
 */
const maskName = (name: string) => `${name.slice(0, 2)}***${name.slice(-1)}`;

/**
 * Filtering comes before the cut, so up to ten matches are found however many other transactions
 * lie between them. The order of the site's list is kept, so the newest come first only if that
 * list starts with them.
 */
const getLatestTransactions = (transactions: Transaction[], kind: "deposit" | "withdrawal") =>
  transactions
    .filter((transaction) => transaction.status === "confirmed" && getTransactionKind(transaction) === kind)
    .slice(0, 10)
    .map(({ id, amount, holder, createdAt }) => ({
      _id: String(id),
      amount: Number.isInteger(amount) ? amount : amount.toFixed(2),
      user_fund_accname: maskName(holder),
      created_at: new Date(createdAt).toISOString().replace("Z", "000Z"),
    }));

/** The welcome pop-up: an image, or HTML in which the client has to insert the URL of the image server. */
const createPopupBanner = (c: Context, kind: string) => ({
  rowId: 101,
  name: "Welcome bonus",
  image: getImageUrl(c, "popup/100--welcome-bonus-600x700.png"),
  url: "https://races.example/welcome",
  img_type: kind === "page" ? "1" : "0",
  multipleImgName: `<p><b>Welcome!</b> Two gifts for your first week:</p>
<p><img src="{{S3_Servername}}/popup/first-gift-500x200.png" alt="First gift"></p>
<p><img src="{{S3_Servername}}/popup/second-gift-500x200.png" alt="Second gift"></p>`,
  status: "1",
});

/**
 * `Object.fromEntries` turns the list of hot games into an object with the keys "0" to "12".
 * `ttl_deposit` is filled with the number of bets, not with an amount. With the pop-up set to
 * "none", spreading `false` adds nothing, so the key `popup_banner` is absent rather than null.
 */
const createHomeView = (c: Context, site: Site) => ({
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
  last_withdrawals: getLatestTransactions(site.transactions, "withdrawal"),
  last_deposits: getLatestTransactions(site.transactions, "deposit"),
  ttl_deposit: formatShortAmount(earlierCounts.bets + site.bets.length),
  total_users: formatShortAmount(earlierCounts.players + site.accounts.length),
  "device ": "mobile",
  progressive_img: "jackpot-1000x240.png",
  ...(site.settings.popup !== "none" && { popup_banner: createPopupBanner(c, site.settings.popup) }),
  popup_banner_status: 1,
});

export const addHomeViewEndpoints = (backOffice: BackOffice, site: Site) => {
  backOffice.get("/getHomeView", (c) => {
    // Read on each request, so a changed setting takes effect without a restart.
    const { home } = site.settings;
    if (home === "fails") return c.json({ exception: "ErrorException", message: "Server Error" }, 500);
    return c.json({ data: home === "empty" ? {} : createHomeView(c, site) });
  });
};
