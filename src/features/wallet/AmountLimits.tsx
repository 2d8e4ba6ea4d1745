import { formatMoney } from "~/core/amounts";
import { t } from "~/core/texts/texts";
import styles from "./AmountLimits.module.css";

/** Shows the minimum and maximum amount, and leaves out a limit that isn't set. */
export function AmountLimits({ min = 0, max = Number.POSITIVE_INFINITY }: { min?: number; max?: number }) {
  const limits = [
    min > 0 && `${t("Min")}: ${formatMoney(min)}`,
    Number.isFinite(max) && `${t("Max")}: ${formatMoney(max)}`,
  ];
  return <span className={`readable ${styles.limits}`}>{limits.filter(Boolean).join(" ~ ")}</span>;
}
