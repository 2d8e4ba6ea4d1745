import { MdChevronRight } from "react-icons/md";
import { formatDateTime } from "~/core/dateTime";
import { goToPageKey } from "~/core/goToPageKey";
import { localised, t } from "~/core/texts/texts";
import { isLoss, shownAmount } from "~/money/shownAmount";
import { useReportRowState } from "./betReport";
import { FilteredCards, type TypedFilter } from "./FilteredCards";
import styles from "./PlayerReportView.module.css";
import { lineWords, type ReportLine } from "./statement";

const openBets = (row: ReportLine) => {
  useReportRowState.setState({ row });
  goToPageKey("playerReport");
};

/** A card for each kind of game and day; a tap shows its bets. */
export function PlayerReportView({ rows, filter }: { rows: ReportLine[]; filter: TypedFilter }) {
  return (
    <FilteredCards rows={rows} words={lineWords} filter={filter} label={t("GameStatement")}>
      {(line, place) => <Line line={line} even={place % 2 === 0} />}
    </FilteredCards>
  );
}

function Line({ line, even }: { line: ReportLine; even: boolean }) {
  return (
    <button
      type="button"
      className={`readable ${styles.line} ${even ? styles.even : ""}`}
      onClick={() => openBets(line)}
    >
      <span className={styles.period}>{`${formatDateTime(line.start)} - ${formatDateTime(line.end)}`}</span>
      <span className={styles.figures}>
        <span className={styles.game}>{line.gameType ? localised(line.gameType) : "-"}</span>
        <span className={styles.amounts}>
          <span>{`(${t("TurnOver")}) ${shownAmount(line.turnover)}`}</span>
          {/* Where nothing is outstanding, no figure stands there. */}
          <span>
            {`(${t("Outstanding")}) ${line.outstanding === "0" ? "" : shownAmount(line.outstanding)}`}
          </span>
          <span className={isLoss(line.allWinLose) ? styles.loss : ""}>
            {`(${t("Win/Lose")}) ${shownAmount(line.winLose)}`}
          </span>
        </span>
      </span>
      <MdChevronRight className={styles.arrow} aria-hidden="true" />
    </button>
  );
}
