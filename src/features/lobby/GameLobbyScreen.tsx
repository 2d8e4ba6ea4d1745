/*
 * Shows a strip of providers with the games of one of them below. The lobby determines the
 * providers and the stored choice, from which the current provider is derived on each render. That
 * provider is highlighted in the strip and passed to an inner component, which loads its list and
 * hands the result to the game view.
 */
import { QueryContent } from "~/controls/QueryContent";
import { type GameRecord, readGame } from "~/core/records/game";
import { t } from "~/core/texts/texts";
import { useCatalogueRefresh, useGameCatalogue } from "~/games/gameCatalogue";
import { type LobbyChoice, useLobbyChoices } from "~/games/gamePages";
import type { Lobby } from "~/games/resolveGameTap";
import { useGameTap } from "~/games/useGameTap";
import styles from "./GameLobbyScreen.module.css";
import { LobbyGames } from "./LobbyGames";
import { findFirstOpenProvider, lobbySettings } from "./lobbies";
import { useLobbyList } from "./lobbyList";
import { ProviderStrip } from "./ProviderStrip";

/**
 * A constant, so that a missing category gives the same empty array on each render instead of a
 * new one.
 */
const noProviders: GameRecord[] = [];

/** The providers of slots or fish hunting games, and the games of the chosen provider. */
export function GameLobbyScreen({ lobby }: { lobby: Lobby }) {
  useCatalogueRefresh();
  const providers = useGameCatalogue().find(({ slug }) => slug === lobby)?.games ?? noProviders;
  const choice = useLobbyChoices((s) => s[lobby]);
  const tap = useGameTap({ strip: lobby });
  // A stored choice wins. If the catalogue doesn't list its provider, a minimal record is created
  // from the slug, so that its games can still be requested. Without a choice, a default provider
  // is picked from the list.
  const provider = choice
    ? (providers.find(({ brandSlug }) => brandSlug === choice.provider) ??
      readGame({ brand_slug: choice.provider }, lobby))
    : findFirstOpenProvider(lobby, providers);
  return (
    <div className={styles.lobby}>
      <h1 className={styles.title}>{t(lobbySettings[lobby].heading)}</h1>
      <ProviderStrip lobby={lobby} providers={providers} chosen={provider?.brandSlug} onTap={tap} />
      {provider ? (
        <Provider
          key={`${provider.brandSlug} ${choice?.id}`}
          lobby={lobby}
          provider={provider}
          choice={choice}
        />
      ) : (
        <p className={styles.empty}>{t("noGames")}</p>
      )}
    </div>
  );
}

/**
 * `choice` is `undefined` when the provider was picked by default.
 */
type ProviderProps = { lobby: Lobby; provider: GameRecord; choice: LobbyChoice | undefined };

/** Games of the chosen provider. Remounted for each choice, so that the filter and the search are reset. */
function Provider({ lobby, provider, choice }: ProviderProps) {
  const list = useLobbyList(lobby, provider, choice);
  return (
    <QueryContent query={list}>
      {(loaded) => <LobbyGames lobby={lobby} provider={provider.name} list={loaded} />}
    </QueryContent>
  );
}
