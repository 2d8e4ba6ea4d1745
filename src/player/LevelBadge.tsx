import styles from "./LevelBadge.module.css";
import type { MemberLevel } from "./memberLevel";

/** A gem in the colour of the level. It is hidden from screen readers, because the level's name is next to it. */
export function LevelBadge({ level, size = 22 }: { level: MemberLevel; size?: number }) {
  return (
    <svg
      className={`${styles.badge} ${styles[level]}`}
      width={size}
      height={size}
      viewBox="0 0 24 24"
      aria-hidden="true"
    >
      <path d="M6 3.5h12l5 6L12 21.5 1 9.5z" fill="currentColor" stroke="#0006" strokeLinejoin="round" />
      <path d="M8 9.5l4-6 4 6z" fill="#fff9" />
      <path d="M1 9.5l5-6 2 6zM8 9.5h8l-4 12z" fill="#fff4" />
      <path d="M16 9.5h7l-11 12z" fill="#0003" />
    </svg>
  );
}
