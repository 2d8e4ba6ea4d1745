import type { IconType } from "react-icons";
import { MdGroup, MdPaid } from "react-icons/md";
import { parseAmount } from "~/core/amounts";
import { type TextKey, t } from "~/core/texts/texts";
import { GradientIcon } from "../GradientIcon";
import type { HomeView } from "../homeView";
import styles from "./SiteStatsStrip.module.css";

type StatsLook = "circles" | "framed" | "glyphs";

/** The site's statistics, without those that are missing or 0. */
export const siteStats = ({ totalUsers, totalBets }: HomeView) => {
  const stats: { label: TextKey; figure?: string; Icon: IconType }[] = [
    { label: "Users", figure: totalUsers, Icon: MdGroup },
    { label: "Total bets", figure: totalBets, Icon: MdPaid },
  ];
  return stats.filter(({ figure }) => parseAmount(figure) !== 0 && figure !== undefined);
};

export function SiteStatsStrip({ view, look }: { view: HomeView; look: StatsLook }) {
  return (
    <dl className={`${styles.strip} ${styles[look]}`}>
      {siteStats(view).map(({ label, figure, Icon }) => (
        <div key={label}>
          <span className={styles.icon}>
            {look === "glyphs" ? (
              <Icon aria-hidden="true" />
            ) : (
              <GradientIcon>
                <Icon />
              </GradientIcon>
            )}
          </span>
          <dt>{t(label)}</dt>
          <dd>{figure}</dd>
        </div>
      ))}
    </dl>
  );
}
