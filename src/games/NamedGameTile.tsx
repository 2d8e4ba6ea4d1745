/*
 * Puts a game's name in capitals on its image tile.
 */
import type { GameRecord } from "~/core/records/game";
import { GameImageTile } from "./GameImageTile";
import styles from "./NamedGameTile.module.css";

/** Image of a game with its name below. */
export function NamedGameTile({ game, onTap }: { game: GameRecord; onTap: (game: GameRecord) => void }) {
  // Passing the name as children also stops the tile's placeholder from showing it a second time.
  return (
    <GameImageTile game={game} onTap={onTap}>
      <span className={styles.name}>{game.name.toUpperCase()}</span>
    </GameImageTile>
  );
}
