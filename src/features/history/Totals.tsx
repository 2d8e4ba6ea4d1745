import { useReadOut } from "~/controls/readOut";
import { type TextKey, t } from "~/core/texts/texts";
import { isLoss, shownAmount } from "~/money/shownAmount";
import styles from "./Totals.module.css";

type Total = { label: TextKey; amount: string | undefined; redLoss?: boolean };

/** Of the whole period, whatever the filter hides. */
export function Totals({ totals, className = "" }: { totals: Total[]; className?: string }) {
  useReadOut(totals.map(({ label, amount }) => `${t(label)} ${shownAmount(amount, "")}`).join(", "));
  return (
    <dl className={`readable ${styles.totals} ${className}`}>
      {totals.map(({ label, amount, redLoss }) => (
        <div key={label}>
          <dt>{t(label)}</dt>
          <dd className={redLoss && isLoss(amount) ? styles.loss : ""}>{shownAmount(amount, "")}</dd>
        </div>
      ))}
    </dl>
  );
}
