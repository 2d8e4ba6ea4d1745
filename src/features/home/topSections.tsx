/*
 * Maps each top section of a home layout to a function that renders it, so an element is created
 * only when its section is requested. The record type requires an entry for every `TopSection`.
 */
import type { ReactNode } from "react";
import { GameCategoryTabs } from "~/games/GameCategoryTabs";
import styles from "./HomePage.module.css";
import type { TopSection } from "./homeLayouts";
import { Announcement } from "./top/Announcement";
import { Banners } from "./top/Banners";
import { GuestStrip } from "./top/GuestStrip";

/** Sections that don't need the home view, so they are shown immediately. */
export const topSections: Record<TopSection, () => ReactNode> = {
  banners: () => <Banners />,
  announcement: () => <Announcement />,
  guest: () => <GuestStrip />,
  categories: () => <GameCategoryTabs />,
  line: () => <hr className={styles.line} />,
};
