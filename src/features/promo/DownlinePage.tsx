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

/** The members whom the player has won. */
export function DownlinePage() {
  const [range, setRange] = useState<DateRange>(() => ({ start: new Date(), end: new Date() }));
  const [chosen, setChosen] = useState(false);
  const [period, setPeriod] = useState<string>();
  const [typed, setTyped] = useState("");
  // What is typed shows at once, however long the list of members takes to follow.
  const words = useDeferredValue(typed);
  const downline = useDownline(period);

  const find = (event: FormEvent) => {
    event.preventDefault();
    const wanted = chosen ? formatDateTimeRange(range) : formatDayRange(range);
    if (wanted === period) void downline.refetch();
    else setPeriod(wanted);
  };

  return (
    <div className={styles.page}>
      <h1 className={`readable ${styles.title}`}>{t("Referral Downline")}</h1>
      <form className={styles.filter} onSubmit={find}>
        <DateRangeField
          label={t("DateRange")}
          value={range}
          onChange={(picked) => {
            setRange(picked);
            setChosen(true);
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
              after={<MdSearch className={styles.glass} aria-hidden="true" />}
            />
            <Members all={members} words={words} />
            {/* The site sends all members at once: so there is a single page. */}
            <Pager page={1} pages={Math.min(1, members.length)} onShow={() => {}} />
          </div>
        )}
      </QueryContent>
    </div>
  );
}

const columns = ["No.", "Username", "JoinDate", "LastLogin", "FirstDeposit", "LastDeposit"] as const;

/** "2024-03-08 | 14:05:00" */
const formatTimestamp = (written = "-") => written.replace(/\s+/, " | ");

/** More at once would hold up a cheap phone for a second. */
const rowsAtOnce = 100;

/** Stands at the table's end, and asks for more rows when the page comes near it. */
function MoreRows({ onNear }: { onNear: () => void }) {
  const end = useRef<HTMLTableRowElement>(null);
  const near = useNearViewport(end, "300%");
  const showMore = useEffectEvent(onNear);
  useEffect(() => {
    if (near) startTransition(showMore);
  }, [near]);
  return <tr ref={end} />;
}

const Members = memo(function Members({ all, words }: { all: DownlineMember[]; words: string }) {
  const members = findMembers(all, words);
  const [count, setCount] = useState(rowsAtOnce);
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
        {members.length > count && <MoreRows key={count} onNear={() => setCount(count + rowsAtOnce)} />}
        {members.length === 0 && (
          <tr>
            <td colSpan={columns.length} className={styles.nobody}>
              {t("No data found")}
            </td>
          </tr>
        )}
      </tbody>
    </WideTable>
  );
});
