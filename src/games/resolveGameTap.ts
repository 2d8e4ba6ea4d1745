import type { GameRecord } from "~/core/records/game";
import type { WalletProviderRule } from "~/core/records/providerSettings";
import { needsWalletTransfer } from "./needsWalletTransfer";

export type Lobby = "slots" | "fish-hunter";

/** Where a game was tapped: on the home page, on a category page, in a lobby's game list or in its provider strip. */
export type TapPlace = "home" | "category" | "list" | { strip: Lobby };

export type TapContext = {
  place: TapPlace;
  guest: boolean;
  currency: string;
  /** Whether guests may play the demos in a lobby. */
  demoBeforeLogin: boolean;
  wallets: WalletProviderRule[];
};

export type GameTapResult =
  | { to: "login" }
  | { to: "loginQuestion"; text: "Please login to continue" | "DialogLoginError" }
  | { to: "refusal"; why: "blocked" | "maintenance" }
  | { to: "choice" }
  | { to: "transfer"; wallet: "ZUD" | "IDN" }
  | { to: "lobby"; lobby: Lobby }
  | { to: "game"; direct: boolean };

/** Slugs of the providers in each lobby that have no game list. A tap starts the provider itself. */
const directProviders: Record<Lobby, string[]> = {
  slots: ["simpleplay", "realtime-gaming"],
  "fish-hunter": ["simpleplay", "realtime-gaming", "sbo"],
};

const findLobby = (category: string | undefined): Lobby | undefined =>
  category === "slots" ? "slots" : /^fish[-_]hunter$/.test(category ?? "") ? "fish-hunter" : undefined;

export const isDirectProvider = (lobby: Lobby, brandSlug: string | undefined) =>
  !!brandSlug && directProviders[lobby].includes(brandSlug.toLowerCase());

/** Decides what happens when the player taps a game. */
export const resolveGameTap = (game: GameRecord, context: TapContext): GameTapResult => {
  const { place, guest } = context;
  if (place === "list") return guest && !context.demoBeforeLogin ? { to: "login" } : { to: "choice" };
  if (game.blocked) return { to: "refusal", why: "blocked" };

  const onStrip = typeof place === "object";
  const slug = game.categorySlug?.toLowerCase() ?? "";
  if (place === "home" && guest && !["slots", "fish-hunter"].includes(slug))
    return { to: "loginQuestion", text: "Please login to continue" };
  if (game.maintenance) return { to: "refusal", why: "maintenance" };

  const ownWallet = slug.includes("zud") || needsWalletTransfer(context.wallets, context.currency, game);
  if (!onStrip && !guest && ownWallet) return { to: "transfer", wallet: "ZUD" };

  const lobby = onStrip ? place.strip : findLobby(game.category);
  if (lobby && isDirectProvider(lobby, game.brandSlug)) {
    if (!guest) return { to: "game", direct: true };
    return lobby === "slots" ? { to: "login" } : { to: "loginQuestion", text: "DialogLoginError" };
  }
  if (lobby) return { to: "lobby", lobby };

  if (game.listedUnder === "poker" && game.brandSlug?.toLowerCase() === "idn")
    return guest ? { to: "login" } : { to: "transfer", wallet: "IDN" };
  return { to: "game", direct: false };
};
