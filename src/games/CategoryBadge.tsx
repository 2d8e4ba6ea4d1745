/*
 * Shows a translated "HOT" or "New" label, with extra styling for "New".
 */
import { t } from "~/core/texts/texts";
import styles from "./CategoryBadge.module.css";

export function CategoryBadge({ badge }: { badge: "HOT" | "New" }) {
  return <span className={`${styles.badge} ${badge === "New" ? styles.new : ""}`}>{t(badge)}</span>;
}
