import { type TextKey, t } from "~/core/texts/texts";
import { isLoss, shownAmount, sumOf } from "~/money/shownAmount";
import styles from "./BetTotals.module.css";
import type { BetReport } from "./betReport";

/** The sums over all bets that were found, also over those that the site didn't send along. */
export function BetTotals({ report }: { report: BetReport }) {
  const { provider, wagers, turnover, stake, win, jackpot, jackpotWin, commission = "0" } = report;
  const amounts = {
    "Total Turnover": turnover,
    "Total Stake": stake,
    "Total Win": win,
    "Total Jackpot": jackpot,
    "Total JP Win": jackpotWin,
    Winlose: sumOf(stake, win),
    "Total commision": report.commission,
    "Total Winlose": sumOf(stake, win, commission),
  } satisfies Partial<Record<TextKey, string | undefined>>;
  return (
    <dl className={styles.totals}>
      <Total label="Provider">{provider ?? t("All games")}</Total>
      <Total label="Total wager">{wagers ?? "-"}</Total>
      {(Object.keys(amounts) as (keyof typeof amounts)[]).map((label) => (
        <Total key={label} label={label} red={label === "Total Turnover" || isLoss(amounts[label])}>
          {shownAmount(amounts[label], "")}
        </Total>
      ))}
    </dl>
  );
}

function Total({ label, red = false, children }: { label: TextKey; red?: boolean; children: string }) {
  return (
    <div className={`readable ${styles.total}`}>
      <dt>{t(label)}</dt>
      <dd className={red ? styles.red : ""}>{children}</dd>
    </div>
  );
}
