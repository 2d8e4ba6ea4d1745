/*
 * Draws one game as a button with its picture and name, and passes the game's record to `onTap`.
 * Some games get an extra picture: a tournament label that replaces the name, or a badge for daily
 * wins.
 */
import { NetworkPicture } from "~/controls/NetworkPicture";
import type { GameRecord } from "~/core/records/game";
import { staticBase } from "~/core/staticFiles";
import { t } from "~/core/texts/texts";
import { gameImageUrl } from "~/games/gamePictures";
import type { Lobby } from "~/games/resolveGameTap";
import styles from "./LobbyGameTile.module.css";
import { lobbySettings } from "./lobbies";

type Props = {
  lobby: Lobby;
  game: GameRecord;
  onTap: (game: GameRecord) => void;
};

export function LobbyGameTile({ lobby, game, onTap }: Props) {
  // All three conditions must hold, and the name is compared exactly. The label has the name as
  // its `alt`, because the game's own picture has an empty one and the button would otherwise have
  // no accessible name.
  const isTournament =
    lobbySettings[lobby].tournaments && game.brandSlug === "joker-gaming" && game.name === "Tournament";
  const hasDailyWin = game.brandSlug === "pragmatic-play" && game.filterTypes.includes("TOP");
  return (
    <button type="button" className={styles.tile} onClick={() => onTap(game)}>
      <NetworkPicture className={styles.picture} url={gameImageUrl(game)} alt="" fit="cover" />
      {isTournament ? (
        <NetworkPicture
          className={styles.tournament}
          url={`${staticBase()}/assets/imgs/tournament_label_200x50.png`}
          alt={game.name}
          fallback={game.name}
        />
      ) : (
        <span className={styles.name}>{game.name}</span>
      )}
      {hasDailyWin && (
        <NetworkPicture
          className={styles.daily}
          url={`${staticBase()}/assets/imgs/daily%20win_1000x1000.png`}
          alt={t("Daily win")}
          fallback={<span />}
        />
      )}
    </button>
  );
}
