/*
 * Shows one list of games at a time under a bar of tab buttons. `table` ties a tab to its list in
 * the home view and to the kind of picture its tiles show. `GameTabs` draws the tabs it is given
 * without checking them, so a caller that wants no empty lists passes them through `filledTabs`
 * first.
 */
import { useState } from "react";
import { Carousel } from "~/controls/Carousel";
import { useTemplate } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import styles from "./GameTabs.module.css";
import { TabTile } from "./gameTiles";
import type { GameTab } from "./homeLayouts";
import type { HomeGame, HomeView } from "./homeView";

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

/** The lists that hold games. */
export const filledTabs = (tabs: GameTab[], view: HomeView) =>
  tabs.filter((tab) => table[tab].games(view).length > 0);

export function GameTabs({ tabs, view }: { tabs: GameTab[]; view: HomeView }) {
  const [wanted, setWanted] = useState<GameTab>("Recommendation");
  const look = looks[useTemplate()] ?? styles.gold;
  // The wish is kept even while its tab is absent. With `tabs` of only "All" and the initial wish
  // "Recommendation", "All" is shown, and "Recommendation" returns as soon as `tabs` has it again.
  // An empty `tabs` leaves nothing to choose.
  const chosen = tabs.includes(wanted) ? wanted : tabs[0];
  if (!chosen) return null;
  const { games, icons } = table[chosen];
  // The carousel has the chosen tab as its key, so a change of tab mounts a new one instead of
  // keeping the old list's position.
  return (
    <div className={styles.section}>
      <div className={`${styles.bar} ${look}`}>
        {tabs.map((tab) => (
          <button key={tab} type="button" aria-pressed={tab === chosen} onClick={() => setWanted(tab)}>
            {t(tab)}
          </button>
        ))}
      </div>
      <hr className={styles.line} />
      <Carousel key={chosen} label={t(chosen)} share={0.31} every={600} className={styles.games}>
        {games(view).map((game) => (
          <TabTile key={game.id} game={game} icon={icons} />
        ))}
      </Carousel>
    </div>
  );
}
