/*
 * Draws a heading and a fixed list of cards, each with a gradient icon and a translated title. The
 * cards come from `services`, so a new entry there is enough for a new card.
 */
import { MdAccountBalanceWallet, MdSavings } from "react-icons/md";
import { t } from "~/core/texts/texts";
import { GradientIcon } from "./GradientIcon";
import { SectionHeading } from "./SectionHeading";
import styles from "./ServiceAdvantages.module.css";

/**
 * A title is both the translation key and the React key, so no two entries may share one.
 */
const services = [
  { Icon: MdSavings, title: "Deposit" },
  { Icon: MdAccountBalanceWallet, title: "Withdrawal" },
] as const;

/** What the site does for its players. The back office tells no times, so none are named. */
export function ServiceAdvantages({ heading = "ServiceAdvantage" }: { heading?: string }) {
  return (
    <div className={styles.panel}>
      <SectionHeading text={heading} />
      <ul className={styles.cards}>
        {services.map(({ Icon, title }) => (
          <li key={title}>
            <span className={styles.disc}>
              <GradientIcon>
                <Icon />
              </GradientIcon>
            </span>
            {t(title)}
          </li>
        ))}
      </ul>
    </div>
  );
}
