import type { GameRecord } from "~/core/records/game";
import { staticBase } from "~/core/staticFiles";
import type { TextKey } from "~/core/texts/texts";
import { isDirectProvider, type Lobby } from "~/games/routeGameEntry";

type LobbyLook = {
  heading: TextKey;
  /** Follows each provider's name. */
  suffix?: TextKey;
  /** Logos that aren't found by the provider's code. */
  logos: Record<string, string>;
  /** The provider whose logo is a moving picture. */
  moving: string;
  /** Games of tournaments have a label in place of their name. */
  tournaments: boolean;
};

const sharedLogos = {
  pgsoft: "/images/pgsoft.gif?v=0.2",
  "pragmatic-play": "/images/ppslot.gif?v=1.0",
  "virtual-sport": "/images/ppslot.gif?v=1.0",
  jili: "/images/jili.gif",
};

/** In what the lobbies differ. */
export const lobbyLooks: Record<Lobby, LobbyLook> = {
  slots: {
    heading: "slotProvidersHead",
    logos: { ...sharedLogos, "pragmatic-classic": "/images/ppslot_classic.gif?v=1.0" },
    moving: "fastspin",
    tournaments: true,
  },
  "fish-hunter": {
    heading: "fishHuntingProviders",
    suffix: "fishing",
    logos: { ...sharedLogos, "pragmatic-classic": "/images/ppslot_classic.gif" },
    moving: "fastspin_fishing",
    tournaments: false,
  },
};

export const providerLogo = (lobby: Lobby, { brandSlug = "", code }: GameRecord): string | undefined => {
  const { logos, moving } = lobbyLooks[lobby];
  const own = Object.hasOwn(logos, brandSlug) ? logos[brandSlug] : undefined;
  if (own) return staticBase() + own;
  const ending = brandSlug === moving ? "gif" : "png";
  return code && `${staticBase()}/assets/imgs/game_logos/100x70/${encodeURIComponent(code)}.${ending}`;
};

/** What a lobby opens with when nobody has chosen: the first provider that shows games. */
export const firstOpenProvider = (lobby: Lobby, providers: GameRecord[]) =>
  providers.find(
    ({ blocked, maintenance, brandSlug }) => !blocked && !maintenance && !isDirectProvider(lobby, brandSlug),
  );
