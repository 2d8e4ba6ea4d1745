import type { ReactNode } from "react";
import { slideIn } from "~/controls/motion";
import styles from "./MenuEntry.module.css";

type Props = {
  icon: ReactNode;
  label: ReactNode;
  onClick: () => void;
  /** Index in the menu. Entries slide in one after the other. */
  position: number;
  /** Whether the entry belongs to the submenu. */
  sub?: boolean;
  selected?: boolean;
  expanded?: boolean;
  badge?: ReactNode;
};

/** Entry of the side menu or its submenu. */
export function MenuEntry({ icon, label, onClick, position, sub, selected, expanded, badge }: Props) {
  return (
    <button
      type="button"
      className={`readable ${styles.entry} ${sub ? styles.sub : ""} ${selected ? styles.selected : ""}`}
      aria-expanded={expanded}
      aria-current={selected && !expanded}
      onClick={onClick}
    >
      <span {...slideIn(position, styles.content)}>
        {icon}
        <span className={styles.label}>{label}</span>
      </span>
      {badge && <span className={styles.badge}>{badge}</span>}
    </button>
  );
}
