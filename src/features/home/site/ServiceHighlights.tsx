/*
 * Builds a panel from three parts: fixed highlights, two lines about the games, and the site's
 * statistics. The first two are the same for every site apart from translation, while the
 * statistics come from the home view. They pass through `siteStats`, which the statistics strip
 * uses too, so both leave out the same values.
 */
import type { IconType } from "react-icons";
import { GiLaurels } from "react-icons/gi";
import { MdAccountBalanceWallet, MdHowToReg, MdSavings } from "react-icons/md";
import { type TextKey, t } from "~/core/texts/texts";
import { GradientIcon } from "../GradientIcon";
import type { HomeView } from "../homeView";
import styles from "./ServiceHighlights.module.css";
import { siteStats } from "./SiteStatsStrip";

/**
 * These boxes inform and can't be tapped. `line` is optional: "Withdrawal" has none and shows just
 * its title. Titles are React keys too, so they must differ.
 */
const highlights: { Icon: IconType; title: TextKey; line?: TextKey }[] = [
  { Icon: MdHowToReg, title: "Register", line: "For an account" },
  { Icon: MdSavings, title: "Deposit", line: "It's Safe and Easy" },
  { Icon: MdAccountBalanceWallet, title: "Withdrawal" },
];

/** Advantages of the site for new players, and its statistics. */
export function ServiceHighlights({ view }: { view: HomeView }) {
  // May be empty, when both totals are missing or 0. The statistics list is then left out
  // altogether, so that no empty box remains.
  const stats = siteStats(view);
  // A statistic consists of two layers: the laurels in a large gradient icon, and the statistic's
  // own icon in a smaller one. The value is shown as it came, without formatting.
  return (
    <section className={styles.panel}>
      <ul className={styles.boxes}>
        {highlights.map(({ Icon, title, line }) => (
          <li key={title}>
            <GradientIcon gradient="highlight-icon-gradient" size={48}>
              <Icon />
            </GradientIcon>
            <b>{t(title)}</b>
            {line && <span className="readable">{t(line)}</span>}
          </li>
        ))}
      </ul>
      <p className={styles.lead}>
        <span>{t("From The")}</span> <b className="readable">{t("Best Games Studios")}</b>
      </p>
      <p className={styles.text}>
        <span>{t("Play")}</span> <b className="readable">{t("Exciting Popular Games")}</b>
      </p>
      {stats.length > 0 && (
        <dl className={styles.boxes}>
          {stats.map(({ label, value, Icon }) => (
            <div key={label}>
              <span className={styles.laurel}>
                <GradientIcon gradient="laurel-gradient" size={90}>
                  {/* The laurels fill the whole icon, because they need no space for a circle around them. */}
                  <GiLaurels size={65} x={-12} y={-12} />
                </GradientIcon>
                <span className={styles.rings}>
                  <GradientIcon gradient="stat-icon-gradient" size={32}>
                    <Icon />
                  </GradientIcon>
                </span>
              </span>
              <dt>{t(label)}</dt>
              <dd>{value}</dd>
            </div>
          ))}
        </dl>
      )}
    </section>
  );
}
