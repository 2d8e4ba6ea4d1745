/*
 * Shows the referred members for a date range in a table that can be searched. Submitting the date
 * form turns the range into a period string, for which `useDownline` loads the list. The search
 * text then filters the loaded list on the client, without another request. `Members` renders the
 * result in steps, and an empty row at its end asks for the next step when it comes near the
 * viewport.
 */
import {
  type FormEvent,
  memo,
  startTransition,
  useDeferredValue,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from "react";
import { MdArrowDropDown, MdArrowDropUp, MdSearch } from "react-icons/md";
import { Button } from "~/controls/Button";
import { DateRangeField } from "~/controls/fields/DateRangeField";
import type { DateRange } from "~/controls/fields/dateRanges";
import { TextField } from "~/controls/fields/TextField";
import { Pager } from "~/controls/Pager";
import { QueryContent } from "~/controls/QueryContent";
import { useNearViewport } from "~/controls/useNearViewport";
import type { DownlineMember } from "~/core/records/referral";
import { t } from "~/core/texts/texts";
import styles from "./DownlinePage.module.css";
import { findMembers, formatDateTimeRange, formatDayRange, useDownline } from "./downline";
import { WideTable } from "./WideTable";

/** Lists the members whom the player has referred. */
export function DownlinePage() {
  // The initializer function runs on the first render only, so both ends keep the moment at which
  // the page was opened.
  const [range, setRange] = useState<DateRange>(() => ({ start: new Date(), end: new Date() }));
  // Chooses the period format: `formatDayRange` for the untouched default range,
  // `formatDateTimeRange` as soon as the player has picked one.
  const [isRangeChosen, setIsRangeChosen] = useState(false);
  // Undefined until the first search. It is kept apart from `range`, so picking other dates leaves
  // the list alone until the form is submitted.
  const [period, setPeriod] = useState<string>();
  const [typed, setTyped] = useState("");
  // Deferred, so that the text field stays responsive while a long list is filtered.
  const searchText = useDeferredValue(typed);
  const downline = useDownline(period);

  const search = (event: FormEvent) => {
    event.preventDefault();
    const newPeriod = isRangeChosen ? formatDateTimeRange(range) : formatDayRange(range);
    // Setting an equal string wouldn't cause a render or a new request, so searching the same
    // period again needs an explicit refetch.
    if (newPeriod === period) void downline.refetch();
    else setPeriod(newPeriod);
  };

  return (
    <div className={styles.page}>
      <h1 className={`readable ${styles.title}`}>{t("Referral Downline")}</h1>
      <form className={styles.filter} onSubmit={search}>
        <DateRangeField
          label={t("DateRange")}
          value={range}
          onChange={(picked) => {
            setRange(picked);
            setIsRangeChosen(true);
          }}
        />
        <Button type="submit" className={styles.find} busy={downline.isFetching}>
          {t("Find")}
        </Button>
      </form>
      <QueryContent query={downline}>
        {(members) => (
          <div className={styles.panel}>
            <TextField
              label={t("Search")}
              keyboard="search"
              value={typed}
              onChange={setTyped}
              after={<MdSearch className={styles.searchIcon} aria-hidden="true" />}
            />
            <Members all={members} searchText={searchText} />
            {/* The back office sends all members at once, so there is only one page. */}
            <Pager page={1} pages={Math.min(1, members.length)} onShow={() => {}} />
          </div>
        )}
      </QueryContent>
    </div>
  );
}

/**
 * Text keys of the headings, in the order of the cells in `Members`. The length also sets the
 * `colSpan` of the empty message, so a new column needs a key here and a cell there.
 */
const columns = ["No.", "Username", "JoinDate", "LastLogin", "FirstDeposit", "LastDeposit"] as const;

/** Formats a timestamp as "2024-03-08 | 14:05:00". */
const formatTimestamp = (timestamp = "-") => timestamp.replace(/\s+/, " | ");

/** Number of rows added at a time. Rendering a long list at once would block a cheap phone for about a second. */
const rowsPerStep = 100;

/** Empty row at the end of the table. Calls `onNear` when the player scrolls near it. */
function MoreRows({ onNear }: { onNear: () => void }) {
  const end = useRef<HTMLTableRowElement>(null);
  const near = useNearViewport(end, "300%");
  // Calls the `onNear` of the latest render. The effect can therefore depend on `near` alone,
  // although the parent passes a new function on each render.
  const showMore = useEffectEvent(onNear);
  useEffect(() => {
    // As a transition, rendering the added rows can be interrupted by urgent updates such as
    // typing.
    if (near) startTransition(showMore);
  }, [near]);
  return <tr ref={end} />;
}

/**
 * `memo` skips the render in which only `typed` has changed and the deferred `searchText` hasn't
 * caught up. Without it, each key press would render the table before the text field could update.
 */
const Members = memo(function Members({ all, searchText }: { all: DownlineMember[]; searchText: string }) {
  const members = findMembers(all, searchText);
  // With 250 matches, the table shows 100, then 200, then 250 rows, and at a count of 300 the
  // marker row is gone. The count is also the key of `MoreRows`, so each step mounts a new marker
  // whose effect can run again even if it is near at once.
  const [count, setCount] = useState(rowsPerStep);
  return (
    <WideTable name={t("Referral Downline")}>
      <thead>
        <tr>
          {columns.map((column) => (
            <th key={column} scope="col">
              <span className={styles.heading}>
                <span>{t(column)}</span>
                <span className={styles.arrows} aria-hidden="true">
                  <MdArrowDropUp />
                  <MdArrowDropDown />
                </span>
              </span>
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {members.slice(0, count).map(({ number, userName, joined, lastLogin, firstDeposit, lastDeposit }) => (
          <tr key={number}>
            <td>{number}</td>
            <td>{userName ?? "-"}</td>
            <td>{formatTimestamp(joined)}</td>
            <td>{formatTimestamp(lastLogin)}</td>
            <td>{formatTimestamp(firstDeposit)}</td>
            <td>{formatTimestamp(lastDeposit)}</td>
          </tr>
        ))}
        {members.length > count && <MoreRows key={count} onNear={() => setCount(count + rowsPerStep)} />}
        {members.length === 0 && (
          <tr>
            <td colSpan={columns.length} className={styles.empty}>
              {t("No data found")}
            </td>
          </tr>
        )}
      </tbody>
    </WideTable>
  );
});
