/*
 * Asks a yes or no question and reports Yes as true and No as false. It closes nothing itself, and
 * it has to be rendered inside a Base UI dialog root, which its title and description depend on.
 */
import { Dialog } from "@base-ui/react/dialog";
import { localised, t } from "~/core/texts/texts";
import styles from "./LeaveQuestion.module.css";

export function LeaveQuestion({ text, onAnswer }: { text: string; onAnswer: (leave: boolean) => void }) {
  return (
    <div className={styles.card}>
      <Dialog.Title className={`readable ${styles.title}`}>{t("Alert !")}</Dialog.Title>
      <Dialog.Description className={`readable ${styles.text}`}>{localised(text)}</Dialog.Description>
      <div className={styles.buttons}>
        <button type="button" className="readable" onClick={() => onAnswer(true)}>
          {t("Yes")}
        </button>
        <button type="button" className="readable" onClick={() => onAnswer(false)}>
          {t("No")}
        </button>
      </div>
    </div>
  );
}
