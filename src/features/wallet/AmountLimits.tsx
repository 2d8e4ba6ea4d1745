import { formatMoney } from "~/core/amounts";
import { t } from "~/core/texts/texts";
import styles from "./AmountLimits.module.css";

/** What may be paid at least and at most. Shows nothing where nobody sets a limit. */
export function AmountLimits({ min = 0, max = Number.POSITIVE_INFINITY }: { min?: number; max?: number }) {
  const limits = [
    min > 0 && `${t("Min")}: ${formatMoney(min)}`,
    Number.isFinite(max) && `${t("Max")}: ${formatMoney(max)}`,
  ];
  return <span className={`readable ${styles.limits}`}>{limits.filter(Boolean).join(" ~ ")}</span>;
}
