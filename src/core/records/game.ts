import { siteAddress } from "../siteState";
import { flag, listOf, object, type Raw, text, texts } from "./read";

/** One game, or one provider whose games a lobby or the provider itself shows. */
export type GameRecord = {
  id?: string;
  subId?: string;
  code?: string;
  name: string;
  /** What a provider is called among other providers. */
  displayName?: string;
  /** Slug of the category of the catalogue that lists it. */
  listedUnder: string;
  /** What the back office calls its kind, in lower case: often, not always, `listedUnder`. */
  category?: string;
  /** First part of the address that starts it; may hold "/". */
  categorySlug?: string;
  brandSlug?: string;
  /** File name or address, possibly with placeholders: `gameImageAddress` makes it whole. */
  image?: string;
  blocked: boolean;
  maintenance: boolean;
  comingSoon: boolean;
  live: boolean;
  /** Absent: there is nothing to choose, the game starts at once. */
  hasDemo?: boolean;
  /** Kinds by which a lobby filters. */
  filterTypes: string[];
};

/** Any value but a clear yes is a no; only a missing one is absent. */
const demoFlag = (value: unknown) => (value == null ? undefined : flag(value, false));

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
  hasDemo: demoFlag(raw.HasDemo ?? raw.hasDemo ?? raw.has_demo),
  filterTypes: texts(raw.FilterTypes),
});

/** Games that a provider sent in place of a game: a list, or an object of entries, which know less. */
export const readSubGames = (data: unknown, parent: GameRecord): GameRecord[] => {
  const keyed = object(data) !== undefined;
  return listOf(data, (raw) => {
    const game = readGame(raw, parent.listedUnder);
    if (keyed) return { ...game, category: undefined, hasDemo: undefined };
    return {
      ...game,
      id: text(raw.ID) ?? game.id,
      category: game.categorySlug?.toLowerCase(),
      hasDemo: demoFlag(raw.has_demo ?? raw.hasDemo),
    };
  });
};

/** Lists of providers name their pictures in full, though not always well written. */
const fullAddress = (image: string | undefined) =>
  siteAddress(image?.replaceAll("////", "//").replace(/^\/\//, "https://"));

/** A game of a provider's own list. It starts with the provider's code, and whether there are demos holds for the whole list. */
export const readLobbyGame = (raw: Raw, provider: GameRecord, hasDemo: boolean): GameRecord => ({
  ...readGame(raw, provider.listedUnder),
  code: provider.code,
  brandSlug: provider.brandSlug,
  categorySlug: provider.categorySlug,
  image: fullAddress(text(raw.ImgSrc)),
  hasDemo,
});
