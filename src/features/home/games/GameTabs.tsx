/*
 * Shows several lists of games as tabs, with a carousel in the chosen one. The caller's tab names
 * are looked up in `tabContents`, which gives both the list from the home view and the kind of
 * picture. Tabs without games are left out, and without any tab left nothing is rendered.
 */
import { useState } from "react";
import { Carousel } from "~/controls/Carousel";
import { Tabs, tabLabel } from "~/controls/Tabs";
import { useTemplate } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import type { GameTab } from "../homeLayouts";
import type { HomeGame, HomeView } from "../homeView";
import styles from "./GameTabs.module.css";
import { TabTile } from "./gameTiles";

/** The games of each tab, and whether their icons or their images are shown. */
const tabContents: Record<GameTab, { games: (view: HomeView) => HomeGame[]; icons: boolean }> = {
  All: { games: (view) => view.hotRecommendedGames, icons: true },
  Recommendation: { games: (view) => view.recommendedGames, icons: true },
  "Popular Games": { games: (view) => view.hotGames, icons: false },
};

/** Classes of the tab bar by template. The default is `gold`. */
const looks: Record<string, string | undefined> = {
  solnik: styles.lettered,
  wenbar: `${styles.gold} ${styles.bare}`,
};

type Props = { tabs: GameTab[]; view: HomeView };

/** One tab for each list that has games. */
export function GameTabs({ view, ...props }: Props) {
  // The order of `props.tabs` is kept, so the first tab with games is also the fallback below.
  const tabs = props.tabs.filter((tab) => tabContents[tab].games(view).length > 0);
  const [requestedTab, setRequestedTab] = useState<GameTab>("Recommendation");
  const look = looks[useTemplate()] ?? styles.gold;
  // The requested tab may be missing from the bar, so the choice is derived on each render and the
  // state stays untouched. With only "All" and "Popular Games" available, the initial
  // "Recommendation" leads to "All".
  const chosen = tabs.includes(requestedTab) ? requestedTab : tabs[0];
  if (!chosen) return null;
  return (
    <div className={styles.section}>
      <Tabs
        tabs={tabs.map((tab) => [tab, tabLabel(tab)])}
        chosen={chosen}
        onChoose={setRequestedTab}
        label={t("MenuGames")}
        className={`${styles.bar} ${look}`}
      >
        {(tab) => (
          <>
            <hr className={styles.line} />
            <Carousel label={t(tab)} slideWidth={0.31} interval={600} className={styles.games}>
              {tabContents[tab].games(view).map((game) => (
                <TabTile key={game.id} game={game} icon={tabContents[tab].icons} />
              ))}
            </Carousel>
          </>
        )}
      </Tabs>
    </div>
  );
}
