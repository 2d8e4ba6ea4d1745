import type { ReactElement } from "react";
import { TextField } from "~/controls/fields/TextField";
import { filterBySearch } from "~/core/search";
import { t } from "~/core/texts/texts";
import { CardList } from "./CardList";
import styles from "./FilteredCards.module.css";

/** What was typed, as `useState` gives it. The page keeps it, for its lists come and go. */
export type TypedFilter = readonly [typed: string, setTyped: (typed: string) => void];

type Props<T> = {
  rows: T[];
  /** What the filter looks through. */
  words: (row: T) => (string | undefined)[];
  filter: TypedFilter;
  label: string;
  children: (row: T, place: number) => ReactElement;
};

/** A list that narrows down while the player types. */
export function FilteredCards<T>({ rows, words, filter, label, children }: Props<T>) {
  const [typed, setTyped] = filter;
  const shown = filterBySearch(rows, typed, words);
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
      <p className={styles.nothing} role="status">
        {rows.length > 0 && shown.length === 0 && t("Nothing matches.")}
      </p>
      <CardList rows={shown} label={label} height={120}>
        {children}
      </CardList>
    </>
  );
}
