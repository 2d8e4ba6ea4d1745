import type { ReactNode } from "react";
import { GameCategoryTabs } from "~/games/GameCategoryTabs";
import styles from "./HomePage.module.css";
import type { TopSection } from "./homeLayouts";
import { Announcement } from "./top/Announcement";
import { Banners } from "./top/Banners";
import { GuestStrip } from "./top/GuestStrip";

/** What needs nothing of the home view, and so stands there at once. */
export const topSections: Record<TopSection, () => ReactNode> = {
  banners: () => <Banners />,
  announcement: () => <Announcement />,
  guest: () => <GuestStrip />,
  categories: () => <GameCategoryTabs />,
  line: () => <hr className={styles.line} />,
};
