/*
 * Shows the lines of the game statement as searchable cards that lead to their bets. The rows and
 * the typed text both come from the page above. A tap stores the line in `useReportRowState` and
 * then navigates, which is how the bet history learns which line to load.
 */
import { MdChevronRight } from "react-icons/md";
import { formatDateTime } from "~/core/dateTime";
import { goToPageKey } from "~/core/goToPageKey";
import { localised, t } from "~/core/texts/texts";
import { formatRawAmount, isNegativeAmount } from "~/money/formatRawAmount";
import { useReportRowState } from "./betReport";
import { FilteredCards, type FilterState } from "./FilteredCards";
import styles from "./PlayerReportView.module.css";
import { lineSearchFields, type ReportLine } from "./statement";

/**
 * The row is stored first, so that the bet history finds it on its first render. The navigation
 * itself doesn't carry the row.
 */
const openBets = (row: ReportLine) => {
  useReportRowState.setState({ row });
  goToPageKey("playerReport");
};

/** One card for each type of game and day. A tap on a card lists its bets. */
export function PlayerReportView({ rows, filter }: { rows: ReportLine[]; filter: FilterState }) {
  // Counting starts at 0, so the first card, then the third, gets the `even` style. It follows the
  // filtered list, so the stripes stay regular during a search.
  return (
    <FilteredCards rows={rows} searchFields={lineSearchFields} filter={filter} label={t("GameStatement")}>
      {(line, index) => <Line line={line} even={index % 2 === 0} />}
    </FilteredCards>
  );
}

/**
 * An outstanding amount of exactly "0" is left blank after its label; other values are formatted.
 * The whole card is a button, which is why it contains spans and no block elements.
 */
function Line({ line, even }: { line: ReportLine; even: boolean }) {
  return (
    <button
      type="button"
      className={`readable ${styles.line} ${even ? styles.even : ""}`}
      onClick={() => openBets(line)}
    >
      <span className={styles.period}>{`${formatDateTime(line.start)} - ${formatDateTime(line.end)}`}</span>
      <span className={styles.values}>
        <span className={styles.game}>{line.gameType ? localised(line.gameType) : "-"}</span>
        <span className={styles.amounts}>
          <span>{`(${t("TurnOver")}) ${formatRawAmount(line.turnover)}`}</span>
          <span>
            {`(${t("Outstanding")}) ${line.outstanding === "0" ? "" : formatRawAmount(line.outstanding)}`}
          </span>
          <span className={isNegativeAmount(line.allWinLose) ? styles.loss : ""}>
            {`(${t("Win/Lose")}) ${formatRawAmount(line.winLose)}`}
          </span>
        </span>
      </span>
      <MdChevronRight className={styles.arrow} aria-hidden="true" />
    </button>
  );
}
