import { useState } from "react";
import { Carousel } from "~/controls/Carousel";
import { Tabs, tabName } from "~/controls/Tabs";
import { useTemplate } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import type { GameTab } from "../homeLayouts";
import type { HomeGame, HomeView } from "../homeView";
import styles from "./GameTabs.module.css";
import { TabTile } from "./gameTiles";

/** Two lists show the games' icons, one their pictures. */
const table: Record<GameTab, { games: (view: HomeView) => HomeGame[]; icons: boolean }> = {
  All: { games: (view) => view.hotRecommendedGames, icons: true },
  Recommendation: { games: (view) => view.recommendedGames, icons: true },
  "Popular Games": { games: (view) => view.hotGames, icons: false },
};

/** How the chosen tab stands out: in gold, or by its letters and a line. */
const looks: Record<string, string | undefined> = {
  solnik: styles.lettered,
  wenbar: `${styles.gold} ${styles.bare}`,
};

type Props = { tabs: GameTab[]; view: HomeView };

/** A tab for each of the lists that hold games. */
export function GameTabs({ view, ...props }: Props) {
  const tabs = props.tabs.filter((tab) => table[tab].games(view).length > 0);
  const [wanted, setWanted] = useState<GameTab>("Recommendation");
  const look = looks[useTemplate()] ?? styles.gold;
  const chosen = tabs.includes(wanted) ? wanted : tabs[0];
  if (!chosen) return null;
  return (
    <div className={styles.section}>
      <Tabs
        tabs={tabs.map((tab) => [tab, tabName(tab)])}
        chosen={chosen}
        onChoose={setWanted}
        label={t("MenuGames")}
        className={`${styles.bar} ${look}`}
      >
        {(tab) => (
          <>
            <hr className={styles.line} />
            <Carousel label={t(tab)} share={0.31} every={600} className={styles.games}>
              {table[tab].games(view).map((game) => (
                <TabTile key={game.id} game={game} icon={table[tab].icons} />
              ))}
            </Carousel>
          </>
        )}
      </Tabs>
    </div>
  );
}
