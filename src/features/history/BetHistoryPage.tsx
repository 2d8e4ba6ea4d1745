/*
 * Joins the filter panel, the totals and the cards for the report line held in
 * `useReportRowState`. A submit in the panel replaces the search state, which feeds
 * `useBetReport`, and its result supplies both the summary and the list.
 */
import { useState } from "react";
import { QueryContent } from "~/controls/QueryContent";
import { t } from "~/core/texts/texts";
import { BetCard } from "./BetCard";
import { BetFilters } from "./BetFilters";
import styles from "./BetHistoryPage.module.css";
import { BetTotals } from "./BetTotals";
import { type BetReport, emptyFilter, maxBets, useBetReport, useReportRowState } from "./betReport";
import { CardList } from "./CardList";

/** Lists the bets that belong to one line of the player report. */
export function BetHistoryPage() {
  // Set by `openBets` before it navigates here. Without a row the page shows the message for no
  // reports.
  const row = useReportRowState((s) => s.row);
  // `number` rises with each submit, so that searching again with an unchanged filter still
  // differs from the previous search.
  const [{ filter, number }, setSearch] = useState({ filter: emptyFilter, number: 0 });
  // Called even without a row, because hooks can't be conditional.
  const report = useBetReport(row, filter, number);
  return (
    <div className={styles.page}>
      <BetFilters
        latest={report.data?.bets[0]?.updatedAt}
        onSearch={(newFilter) => setSearch({ filter: newFilter, number: number + 1 })}
      />
      {row ? (
        <QueryContent query={report} status={(found) => <BetSummary report={found} />}>
          {(found) => <Bets report={found} max={maxBets(filter)} />}
        </QueryContent>
      ) : (
        <NoBets />
      )}
    </div>
  );
}

const NoBets = () => <p className={`readable ${styles.empty}`}>{t("No reports found")}</p>;

/**
 * The totals stay visible when no bets are found, with the message below them.
 */
const BetSummary = ({ report }: { report: BetReport }) => (
  <>
    <BetTotals report={report} />
    {report.bets.length === 0 && <NoBets />}
  </>
);

/**
 * A full list can't be told from one that was cut off, so the hint appears from `max` on: with a
 * `max` of 50, 50 bets show it and 49 don't.
 */
function Bets({ report, max }: { report: BetReport; max: number }) {
  const { bets } = report;
  return (
    <>
      {bets.length > 0 && (
        <CardList rows={bets} label={t("MenuHistory")} height={290}>
          {(bet, index) => <BetCard bet={bet} filled={index % 2 === 1} />}
        </CardList>
      )}
      {bets.length >= max && <p className={styles.more}>{t("There may be more.")}</p>}
    </>
  );
}
