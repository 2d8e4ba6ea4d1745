/*
 * Shows the games it is given as a carousel of logos, each wrapped in the `GameButton` of its
 * game. The picture is `game.image` looked up in the `wideLogos` folder, without the fallback to
 * `icon` that `gamePictureUrl` has.
 */
import { Carousel } from "~/controls/Carousel";
import { t } from "~/core/texts/texts";
import type { HomeGame } from "../homeView";
import { GameButton, TilePicture } from "./GameButton";
import { imageUrl } from "./homePictures";
import styles from "./ProviderLogos.module.css";

/** Carousel of wide provider logos between two arrow buttons. */
export function ProviderLogos({ games }: { games: HomeGame[] }) {
  return (
    <div className={`readable ${styles.strip}`}>
      <Carousel label={t("hotProvider")} slideWidth={0.45} interval={2500} arrows="beside">
        {games.map((game) => (
          <GameButton key={game.id} game={game} className={styles.logo}>
            <TilePicture category={game.category} url={imageUrl("wideLogos", game.image)} fit="contain" />
          </GameButton>
        ))}
      </Carousel>
    </div>
  );
}
