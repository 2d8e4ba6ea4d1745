/*
 * Shows a form for type and period and, after a search, the totals and rows found. The type lives
 * in a shared store, while the period, filter text and hasSearched are local. Type and period
 * together select the query, which loads only through refetch: from Find, on opening if requested,
 * or some time after a payment. Choosing another type or period hides the results until the next
 * search.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { Button } from "~/controls/Button";
import { showDialog } from "~/controls/dialogs/dialogs";
import { DateRangeField } from "~/controls/fields/DateRangeField";
import { type DateRange, daysBefore } from "~/controls/fields/dateRanges";
import { Select } from "~/controls/fields/Select";
import { QueryContent } from "~/controls/QueryContent";
import { useTemplate } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { useDelayedRefetch } from "~/money/delayedRefetch";
import { bets, money, type StatementType, useStatementType } from "~/money/statementType";
import { PlayerReportView } from "./PlayerReportView";
import styles from "./StatementPage.module.css";
import { StatementTransactionsView } from "./StatementTransactionsView";
import { defaultRange, useStatement } from "./statement";
import { Totals } from "./Totals";

const names = { 0: "--Please Select--", [bets]: "GameStatement", [money]: "Transactions" } as const;

/** Lists the player's transactions or bets in a period. */
export function StatementPage() {
  // The template "tarvel" only has transactions. A single type is selected automatically.
  const types: StatementType[] = useTemplate() === "tarvel" ? [money] : [0, bets, money];
  const stored = useStatementType((s) => s.type);
  // A stored type that the template doesn't offer falls back to the first entry: with "tarvel", a
  // stored 0 becomes money.
  const type = types.find((one) => one === stored) ?? types[0] ?? 0;
  // The initialiser runs during the first render, before the effect below clears searchOnOpen. For
  // a payment checked on 10 March the range is 9 to 10 March, and toRequestPeriod then moves the
  // requested start to 8 March.
  const [range, setRange] = useState(() => {
    const first = defaultRange(type);
    // If the player comes to check a payment, the period starts one day earlier. In the site's time zone, a payment
    // made a minute ago may belong to yesterday.
    return useStatementType.getState().searchOnOpen ? { ...first, start: daysBefore(first.start, 1) } : first;
  });
  // Reset when the player changes the type or period, because the results belong to the previous search.
  const [hasSearched, setHasSearched] = useState(false);
  // Kept here rather than in the list, which unmounts whenever hasSearched becomes false.
  const filter = useState("");
  const [, setFilter] = filter;
  const statement = useStatement(type, range);

  const chooseType = (chosen: string) => {
    const next = types.find((one) => String(one) === chosen) ?? 0;
    useStatementType.setState({ type: next });
    setFilter("");
    // Uses next, because type still holds the value of the current render. The default differs by
    // type: before noon it is yesterday for bets, but today for transactions.
    chooseRange(defaultRange(next));
  };
  const chooseRange = (chosen: DateRange) => {
    setRange(chosen);
    setHasSearched(false);
  };
  const search = () => {
    // Set before the type check, so that a search without a type also shows the error at the
    // select.
    setHasSearched(true);
    if (type === 0)
      return void showDialog({ kind: "message", title: "Alert", message: "ValidTransactionTypeError" });
    // With cancelRefetch off, a call during a running request joins it instead of cancelling it
    // and starting another.
    void statement.refetch({ cancelRefetch: false });
  };

  const searchIfRequested = useEffectEvent(() => {
    if (!useStatementType.getState().searchOnOpen) return;
    // Cleared before searching, so that opening the page again later doesn't repeat the search.
    useStatementType.setState({ searchOnOpen: false });
    search();
  });
  useEffect(() => searchIfRequested(), []);
  // Refreshes only a search that the player has already made, and never sends type 0.
  useDelayedRefetch(() => hasSearched && type !== 0 && void statement.refetch({ cancelRefetch: false }));

  return (
    <div className={`readable ${styles.page}`}>
      <div className={styles.form}>
        <Select
          label={t("TransactionType")}
          entries={types.map((one) => ({ value: String(one), label: t(names[one]) }))}
          value={String(type)}
          onChange={chooseType}
          error={hasSearched && type === 0 && t("Please select valid Transaction Type")}
        />
        <DateRangeField label={t("DateRange")} value={range} onChange={chooseRange} />
        <Button className={`readable ${styles.find}`} busy={statement.isFetching} onClick={search}>
          {t("Find")}
        </Button>
      </div>
      {hasSearched && (
        <QueryContent
          query={statement}
          isEmpty={({ rows }) => rows.length === 0}
          empty={t("statementError")}
          status={(found) => <Totals statement={found} />}
        >
          {(found) =>
            found.type === bets ? (
              <PlayerReportView rows={found.rows} filter={filter} />
            ) : (
              <StatementTransactionsView rows={found.rows} filter={filter} />
            )
          }
        </QueryContent>
      )}
    </div>
  );
}
