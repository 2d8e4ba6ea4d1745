import type { ReactElement } from "react";
import { TextField } from "~/controls/fields/TextField";
import { filterBySearch } from "~/core/search";
import { t } from "~/core/texts/texts";
import { CardList } from "./CardList";
import styles from "./FilteredCards.module.css";

/** Typed text and its setter, as from `useState`. Kept by the page, because loading a new period remounts the list. */
export type FilterState = readonly [typed: string, setTyped: (typed: string) => void];

type Props<T> = {
  rows: T[];
  searchFields: (row: T) => (string | undefined)[];
  filter: FilterState;
  label: string;
  children: (row: T, index: number) => ReactElement;
};

/** List of cards with a search field. */
export function FilteredCards<T>({ rows, searchFields, filter, label, children }: Props<T>) {
  const [typed, setTyped] = filter;
  const shown = filterBySearch(rows, typed, searchFields);
  return (
    <>
      <div className={`readable ${styles.filter}`}>
        <TextField
          label={t("Filter")}
          labelHidden
          hint={t("Filter")}
          keyboard="search"
          value={typed}
          onChange={setTyped}
        />
      </div>
      <p className={styles.empty} role="status">
        {rows.length > 0 && shown.length === 0 && t("Nothing matches.")}
      </p>
      <CardList rows={shown} label={label} height={120}>
        {children}
      </CardList>
    </>
  );
}
