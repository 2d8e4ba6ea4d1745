import { Carousel } from "~/controls/Carousel";
import { t } from "~/core/texts/texts";
import type { HomeGame } from "../homeView";
import { GameButton, TilePicture } from "./GameButton";
import { pictureIn } from "./homePictures";
import styles from "./ProviderLogos.module.css";

/** Wide logos that pass between two arrows. */
export function ProviderLogos({ games }: { games: HomeGame[] }) {
  return (
    <div className={`readable ${styles.strip}`}>
      <Carousel label={t("hotProvider")} share={0.45} every={2500} arrows="beside">
        {games.map((game) => (
          <GameButton key={game.id} game={game} className={styles.logo}>
            <TilePicture
              category={game.category}
              address={pictureIn("wideLogos", game.image)}
              fit="contain"
            />
          </GameButton>
        ))}
      </Carousel>
    </div>
  );
}
