import type { GameRecord } from "~/core/records/game";
import { staticBase } from "~/core/staticFiles";
import type { TextKey } from "~/core/texts/texts";
import { isDirectProvider, type Lobby } from "~/games/resolveGameTap";

type LobbySettings = {
  heading: TextKey;
  /** Added to each provider's name. */
  suffix?: TextKey;
  /** Logo paths by provider slug, for logos whose file name isn't the provider's code. */
  logos: Record<string, string>;
  /** Slug of the provider whose logo is a GIF instead of a PNG. */
  animatedLogo: string;
  /** Whether tournaments show a label instead of their name. */
  tournaments: boolean;
};

const sharedLogos = {
  pgsoft: "/images/pgsoft.gif?v=0.2",
  "pragmatic-play": "/images/ppslot.gif?v=1.0",
  "virtual-sport": "/images/ppslot.gif?v=1.0",
  jili: "/images/jili.gif",
};

/** Differences between the lobbies. */
export const lobbySettings: Record<Lobby, LobbySettings> = {
  slots: {
    heading: "slotProvidersHead",
    logos: { ...sharedLogos, "pragmatic-classic": "/images/ppslot_classic.gif?v=1.0" },
    animatedLogo: "fastspin",
    tournaments: true,
  },
  "fish-hunter": {
    heading: "fishHuntingProviders",
    suffix: "fishing",
    logos: { ...sharedLogos, "pragmatic-classic": "/images/ppslot_classic.gif" },
    animatedLogo: "fastspin_fishing",
    tournaments: false,
  },
};

export const providerLogoUrl = (lobby: Lobby, { brandSlug = "", code }: GameRecord): string | undefined => {
  const { logos, animatedLogo } = lobbySettings[lobby];
  const specialLogo = Object.hasOwn(logos, brandSlug) ? logos[brandSlug] : undefined;
  if (specialLogo) return staticBase() + specialLogo;
  const extension = brandSlug === animatedLogo ? "gif" : "png";
  return code && `${staticBase()}/assets/imgs/game_logos/100x70/${encodeURIComponent(code)}.${extension}`;
};

/** Returns the first provider that has games to show. It is shown until the player chooses another provider. */
export const findFirstOpenProvider = (lobby: Lobby, providers: GameRecord[]) =>
  providers.find(
    ({ blocked, maintenance, brandSlug }) => !blocked && !maintenance && !isDirectProvider(lobby, brandSlug),
  );
