/*
 * Shows the password form as a page of its own, under a heading; the form does all the work.
 */
import { t } from "~/core/texts/texts";
import { ChangePasswordForm } from "./ChangePasswordForm";
import styles from "./ChangePasswordPage.module.css";

export function ChangePasswordPage() {
  return (
    <div className={styles.page}>
      <h1 className={styles.title}>{t("ChangePassword")}</h1>
      <ChangePasswordForm />
    </div>
  );
}
