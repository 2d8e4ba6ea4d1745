import type { ReactNode } from "react";
import { sliding } from "~/controls/motion";
import styles from "./MenuEntry.module.css";

type Props = {
  icon: ReactNode;
  label: ReactNode;
  onClick: () => void;
  /** Its place in the menu: entries slide in one after the other. */
  position: number;
  /** Of the menu that unfolds beside the first one. */
  sub?: boolean;
  selected?: boolean;
  expanded?: boolean;
  /** Over the entry's corner. */
  mark?: ReactNode;
};

/** An entry of the side menu. */
export function MenuEntry({ icon, label, onClick, position, sub, selected, expanded, mark }: Props) {
  return (
    <button
      type="button"
      className={`readable ${styles.entry} ${sub ? styles.sub : ""} ${selected ? styles.selected : ""}`}
      aria-expanded={expanded}
      aria-current={selected && !expanded}
      onClick={onClick}
    >
      <span {...sliding(position, styles.content)}>
        {icon}
        <span className={styles.label}>{label}</span>
      </span>
      {mark && <span className={styles.mark}>{mark}</span>}
    </button>
  );
}
