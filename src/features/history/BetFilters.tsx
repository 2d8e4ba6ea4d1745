/*
 * Keeps a draft of the bet filter and hands it to the page on submit. The fields write into the
 * draft through `changeFilter`, and the chosen search option decides whether a ticket field or a
 * list of results is shown beside the number of rows. Until a submit, the page goes on using the
 * filter it received last.
 */
import { type FormEvent, useId, useState } from "react";
import { MdSearch, MdUnfoldLess, MdUnfoldMore } from "react-icons/md";
import { Select } from "~/controls/fields/Select";
import { TextField } from "~/controls/fields/TextField";
import { IconButton } from "~/controls/IconButton";
import { formatDateTime } from "~/core/dateTime";
import { blurTextField } from "~/core/goToPageKey";
import { cachedPlayerCode } from "~/core/profile";
import { t } from "~/core/texts/texts";
import styles from "./BetFilters.module.css";
import { type BetFilter, emptyFilter } from "./betReport";

type Props = {
  /** Timestamp of the last update of the newest bet. */
  latest: string | undefined;
  /**
   * Receives the whole draft, including the value of the field that is hidden by the current
   * search option.
   */
  onSearch: (filter: BetFilter) => void;
};

/**
 * The keys are the values stored in `searchOption`, the values are text keys for the labels. The
 * order here is the order in the list.
 */
const searchOptions = { ticket_id: "Ticket Id", win_lose_status: "Win/lose status" } as const;
/**
 * The position is the stored value: "All" is "0", "Win" is "1", "Lose" is "2" and "Draw" is "3".
 * Inserting or moving a name changes the meaning of the filter, not just the display.
 */
const results = ["All", "Win", "Lose", "Draw"] as const;

/** Panel with search options, which take effect when the player submits the form. */
export function BetFilters({ latest, onSearch }: Props) {
  // The panel starts closed. Closing it hides the form without resetting the draft, so values
  // typed earlier are there when it opens again.
  const [open, setOpen] = useState(false);
  // The draft starts from the same `emptyFilter` as the page's own filter, so both agree before
  // the first submit. The number of rows stays a string of at most three characters while it is
  // edited.
  const [filter, setFilter] = useState(emptyFilter);
  // Links the toggle button to the form it controls, for screen readers, with an id that is unique
  // on the page.
  const formId = useId();
  // May be missing. The page title in the heading is visually hidden when there is a code and
  // visible when there is none, so the heading is never blank.
  const code = cachedPlayerCode();
  // Merges into the draft of the current render. Two calls within one event would both start from
  // that draft and the second would undo the first, so pass related changes together.
  const changeFilter = (changed: Partial<BetFilter>) => setFilter({ ...filter, ...changed });

  // Keeps the browser from reloading the page on submit, and takes the focus off the field before
  // the results are requested.
  const search = (event: FormEvent) => {
    event.preventDefault();
    blurTextField();
    onSearch(filter);
  };
  return (
    <section className={`readable ${styles.panel}`}>
      <header className={styles.header}>
        <div>
          <h1 className={styles.code}>
            <span className={code && "visually-hidden"}>{`${t("MenuHistory")} `}</span>
            <span>{code}</span>
          </h1>
          <p className={styles.latest}>{latest && formatDateTime(latest)}</p>
        </div>
        <IconButton
          className={styles.toggle}
          icon={open ? MdUnfoldLess : MdUnfoldMore}
          label={t("Filter")}
          aria-expanded={open}
          aria-controls={formId}
          onClick={() => setOpen(!open)}
        />
      </header>
      <form id={formId} className={styles.form} hidden={!open} onSubmit={search}>
        <Select
          label={t("Provider filter")}
          labelHidden
          entries={[{ value: "", label: t("All games") }]}
          value=""
          onChange={() => {}}
        />
        <Select
          label={t("Search options filter")}
          labelHidden
          entries={Object.entries(searchOptions).map(([value, name]) => ({ value, label: t(name) }))}
          value={filter.searchOption}
          onChange={(value) => changeFilter({ searchOption: value as BetFilter["searchOption"] })}
        />
        <div className={styles.row}>
          {filter.searchOption === "ticket_id" ? (
            <TextField
              className={styles.wide}
              label={t("Ticket Id")}
              labelHidden
              hint={t("Ticket Id")}
              keyboard="search"
              value={filter.ticket}
              onChange={(ticket) => changeFilter({ ticket })}
            />
          ) : (
            <Select
              className={styles.wide}
              label={t("WinLose filter")}
              labelHidden
              entries={results.map((name, number) => ({ value: String(number), label: t(name) }))}
              value={filter.winLose}
              onChange={(winLose) => changeFilter({ winLose })}
            />
          )}
          <TextField
            className={styles.narrow}
            label={t("Rows")}
            labelHidden
            hint={t("Rows")}
            keyboard="digits"
            enterKeyHint="search"
            maxLength={3}
            value={filter.rows}
            onChange={(rows) => changeFilter({ rows })}
          />
          <IconButton className={styles.search} icon={MdSearch} label={t("Search")} type="submit" />
        </div>
      </form>
    </section>
  );
}
