import { type ReactElement, useState } from "react";
import { TextField } from "~/controls/fields/TextField";
import { matching } from "~/core/matching";
import { t } from "~/core/texts/texts";
import { CardList } from "./CardList";
import styles from "./FilteredCards.module.css";

type Props<T> = {
  rows: T[];
  /** What the filter looks through. */
  words: (row: T) => (string | undefined)[];
  label: string;
  children: (row: T, place: number) => ReactElement;
};

/** A list that narrows down while the player types. */
export function FilteredCards<T>({ rows, words, label, children }: Props<T>) {
  const [typed, setTyped] = useState("");
  const shown = matching(rows, typed, words);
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
