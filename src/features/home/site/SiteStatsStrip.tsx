/*
 * Turns the totals of the home view into labelled statistics and draws them as a strip.
 * `siteStats` picks those worth showing and is exported, so that another panel can show the same
 * selection in its own layout.
 */
import type { IconType } from "react-icons";
import { MdGroup, MdPaid } from "react-icons/md";
import { parseAmount } from "~/core/amounts";
import { type TextKey, t } from "~/core/texts/texts";
import { GradientIcon } from "../GradientIcon";
import type { HomeView } from "../homeView";
import styles from "./SiteStatsStrip.module.css";

/**
 * Each look is also a class name in the stylesheet. "glyphs" shows the bare icon, and the other
 * two wrap it in a `GradientIcon`.
 */
type StatsLook = "circles" | "framed" | "glyphs";

/** The site's statistics, without those that are missing or 0. */
export const siteStats = ({ totalUsers, totalBets }: HomeView) => {
  const stats: { label: TextKey; value?: string; Icon: IconType }[] = [
    { label: "Users", value: totalUsers, Icon: MdGroup },
    { label: "Total bets", value: totalBets, Icon: MdPaid },
  ];
  // The amount is parsed just for this test, and the original text is kept for display. A total of
  // "0" is dropped and "1500" stays. The check for undefined drops missing totals whatever
  // `parseAmount` makes of them.
  return stats.filter(({ value }) => parseAmount(value) !== 0 && value !== undefined);
};

export function SiteStatsStrip({ view, look }: { view: HomeView; look: StatsLook }) {
  return (
    <dl className={`${styles.strip} ${styles[look]}`}>
      {siteStats(view).map(({ label, value, Icon }) => (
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
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  );
}
