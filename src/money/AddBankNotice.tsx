import { t } from "~/core/texts/texts";
import styles from "./AddBankNotice.module.css";

export function AddBankNotice() {
  return <p className={`readable ${styles.notice}`}>{t("addYourBankData")}</p>;
}
