import type { ReactNode } from "react";
import { GameCategoryTabs } from "~/games/GameCategoryTabs";
import { Announcement } from "./Announcement";
import { Banners } from "./Banners";
import { GuestStrip } from "./GuestStrip";
import styles from "./HomePage.module.css";
import type { TopSection } from "./homeLayouts";

/** What needs nothing of the home view, and so stands there at once. */
export const topSections: Record<TopSection, () => ReactNode> = {
  banners: () => <Banners />,
  announcement: () => <Announcement />,
  guest: () => <GuestStrip />,
  categories: () => <GameCategoryTabs />,
  line: () => <hr className={styles.line} />,
};
