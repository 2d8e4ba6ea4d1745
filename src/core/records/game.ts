import { absoluteSiteUrl } from "../siteState";
import { flag, listOf, object, type Raw, text, texts } from "./read";

/** A game, or a provider whose games are listed in a lobby or by the provider itself. */
export type GameRecord = {
  id?: string;
  subId?: string;
  code?: string;
  name: string;
  /** Name of a provider in a list of providers. */
  displayName?: string;
  /** Slug of the category that lists the game. */
  listedUnder: string;
  /** The back office's category in lower case. Usually, but not always, the same as `listedUnder`. */
  category?: string;
  /** First part of the launch path; may contain "/". */
  categorySlug?: string;
  brandSlug?: string;
  /** File name or URL, possibly with placeholders. `gameImageUrl` returns the complete URL. */
  image?: string;
  blocked: boolean;
  maintenance: boolean;
  comingSoon: boolean;
  live: boolean;
  /** `undefined` if the game starts immediately, without the launch dialog. */
  hasDemo?: boolean;
  /** Types for the filter of a lobby. */
  filterTypes: string[];
};

/** Returns `undefined` only for a missing value, and `false` for a value that can't be read. */
const readDemoFlag = (value: unknown) => (value == null ? undefined : flag(value, false));

export const readGame = (raw: Raw, listedUnder: string): GameRecord => ({
  id: text(raw.game_id) ?? text(raw.ID),
  subId: text(raw.SubID),
  code: text(raw.game_code) ?? text(raw.ID),
  name: text(raw.game_name) ?? text(raw.Name) ?? "",
  displayName: text(raw.display_name) ?? text(raw.Name),
  listedUnder,
  category: text(raw.category)?.trim().toLowerCase(),
  categorySlug: text(raw.category_slug),
  brandSlug: text(raw.brand_slug),
  image: text(raw.img_src) ?? text(raw.ImgSrc),
  blocked: flag(raw.block, false),
  maintenance: flag(raw.maintenance, false),
  comingSoon: flag(raw.isCO, false),
  live: flag(raw.isLive ?? raw.is_live, false),
  hasDemo: readDemoFlag(raw.HasDemo ?? raw.hasDemo ?? raw.has_demo),
  filterTypes: texts(raw.FilterTypes),
});

/**
 * Reads the games that a provider returns instead of starting a game. Games that are sent as an object have fewer
 * fields than games that are sent as a list.
 */
export const readSubGames = (data: unknown, parent: GameRecord): GameRecord[] => {
  const keyed = object(data) !== undefined;
  return listOf(data, (raw) => {
    const game = readGame(raw, parent.listedUnder);
    if (keyed) return { ...game, category: undefined, hasDemo: undefined };
    return {
      ...game,
      id: text(raw.ID) ?? game.id,
      category: game.categorySlug?.toLowerCase(),
      hasDemo: readDemoFlag(raw.has_demo ?? raw.hasDemo),
    };
  });
};

/** Corrects the slashes of an image URL from a provider's list, for example in "https:////host/image.png". */
const completeImageUrl = (image: string | undefined) =>
  absoluteSiteUrl(image?.replaceAll("////", "//").replace(/^\/\//, "https://"));

/**
 * Reads a game from a provider's list. The game is launched with the provider's code, and `hasDemo` applies to the
 * whole list.
 */
export const readLobbyGame = (raw: Raw, provider: GameRecord, hasDemo: boolean): GameRecord => ({
  ...readGame(raw, provider.listedUnder),
  code: provider.code,
  brandSlug: provider.brandSlug,
  categorySlug: provider.categorySlug,
  image: completeImageUrl(text(raw.ImgSrc)),
  hasDemo,
});
