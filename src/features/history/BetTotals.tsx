/*
 * Lists the totals of a bet report as label and value pairs. Most figures come from the report as
 * they are; the two win/lose figures are summed here from stake, win and commission.
 */
import { type TextKey, t } from "~/core/texts/texts";
import { formatRawAmount, isNegativeAmount, sumRawAmounts } from "~/money/formatRawAmount";
import styles from "./BetTotals.module.css";
import type { BetReport } from "./betReport";

/** Totals of all bets found, including those that exceed the maximum number of rows. */
export function BetTotals({ report }: { report: BetReport }) {
  // The default serves the sum alone. The commission line reads `report.commission`, so a missing
  // commission isn't shown as a zero.
  const { provider, wagers, turnover, stake, win, jackpot, jackpotWin, commission = "0" } = report;
  // The order of the keys is the order on screen, and each key doubles as its label. The stake is
  // added as it comes, not subtracted, so its sign matters.
  const amounts = {
    "Total Turnover": turnover,
    "Total Stake": stake,
    "Total Win": win,
    "Total Jackpot": jackpot,
    "Total JP Win": jackpotWin,
    Winlose: sumRawAmounts(stake, win),
    "Total commision": report.commission,
    "Total Winlose": sumRawAmounts(stake, win, commission),
  } satisfies Partial<Record<TextKey, string | undefined>>;
  return (
    <dl className={styles.totals}>
      <Total label="Provider">{provider ?? t("All games")}</Total>
      <Total label="Total wager">{wagers ?? "-"}</Total>
      {(Object.keys(amounts) as (keyof typeof amounts)[]).map((label) => (
        <Total key={label} label={label} red={label === "Total Turnover" || isNegativeAmount(amounts[label])}>
          {formatRawAmount(amounts[label], "")}
        </Total>
      ))}
    </dl>
  );
}

/**
 * `red` may be left out for values that aren't amounts, such as the provider.
 */
function Total({ label, red = false, children }: { label: TextKey; red?: boolean; children: string }) {
  return (
    <div className={`readable ${styles.total}`}>
      <dt>{t(label)}</dt>
      <dd className={red ? styles.red : ""}>{children}</dd>
    </div>
  );
}
