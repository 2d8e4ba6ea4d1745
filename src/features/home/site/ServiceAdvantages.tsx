/*
 * Shows two buttons, for deposits and for withdrawals, under a heading that the caller may
 * replace. The list below ties each icon and label to the page that `openFunds` receives.
 */
import { MdAccountBalanceWallet, MdSavings } from "react-icons/md";
import { t } from "~/core/texts/texts";
import { openFunds } from "~/money/openFunds";
import { GradientIcon } from "../GradientIcon";
import { SectionHeading } from "../SectionHeading";
import styles from "./ServiceAdvantages.module.css";

/**
 * `title` is the text key and `page` the argument of `openFunds`. They differ for withdrawals
 * ("Withdrawal" and "Withdraw"), so one can't stand in for the other. `as const` keeps the page
 * names as literal types.
 */
const services = [
  { Icon: MdSavings, title: "Deposit", page: "Deposit" },
  { Icon: MdAccountBalanceWallet, title: "Withdrawal", page: "Withdraw" },
] as const;

/** Advertises deposits and withdrawals. Processing times aren't shown, because the back office doesn't send them. */
export function ServiceAdvantages({ heading = "ServiceAdvantage" }: { heading?: string }) {
  return (
    <div className={styles.panel}>
      <SectionHeading text={heading} />
      <ul className={styles.cards}>
        {services.map(({ Icon, title, page }) => (
          <li key={title}>
            <button type="button" onClick={() => openFunds(page)}>
              <span className={styles.disc}>
                <GradientIcon>
                  <Icon />
                </GradientIcon>
              </span>
              <span className="readable">{t(title)}</span>
            </button>
          </li>
        ))}
      </ul>
    </div>
  );
}
