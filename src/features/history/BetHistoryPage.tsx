import { useState } from "react";
import { QueryContent } from "~/controls/QueryContent";
import { t } from "~/core/texts/texts";
import { BetCard } from "./BetCard";
import { BetFilters } from "./BetFilters";
import styles from "./BetHistoryPage.module.css";
import { BetTotals } from "./BetTotals";
import { type BetReport, mostBets, noFilter, useBetReport, useReportRowState } from "./betReport";
import { CardList } from "./CardList";

/** The single bets behind a line of the player report. */
export function BetHistoryPage() {
  const row = useReportRowState((s) => s.row);
  const [{ filter, number }, setSearch] = useState({ filter: noFilter, number: 0 });
  const report = useBetReport(row, filter, number);
  return (
    <div className={styles.page}>
      <BetFilters
        latest={report.data?.bets[0]?.updatedAt}
        onSearch={(wanted) => setSearch({ filter: wanted, number: number + 1 })}
      />
      {row ? (
        <QueryContent query={report} status={(found) => <Sum report={found} />}>
          {(found) => <Bets report={found} most={mostBets(filter)} />}
        </QueryContent>
      ) : (
        <NoBets />
      )}
    </div>
  );
}

const NoBets = () => <p className={`readable ${styles.nothing}`}>{t("No reports found")}</p>;

const Sum = ({ report }: { report: BetReport }) => (
  <>
    <BetTotals report={report} />
    {report.bets.length === 0 && <NoBets />}
  </>
);

function Bets({ report, most }: { report: BetReport; most: number }) {
  const { bets } = report;
  return (
    <>
      {bets.length > 0 && (
        <CardList rows={bets} label={t("MenuHistory")} height={290}>
          {(bet, place) => <BetCard bet={bet} filled={place % 2 === 1} />}
        </CardList>
      )}
      {bets.length >= most && <p className={styles.more}>{t("There may be more.")}</p>}
    </>
  );
}
