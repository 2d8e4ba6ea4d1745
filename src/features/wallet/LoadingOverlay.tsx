import { LoadingBox } from "~/controls/LoadingIndicator";
import { EmptyMessage } from "~/controls/QueryContent";
import { t } from "~/core/texts/texts";
import styles from "./DepositScreen.module.css";

/** Loading indicator over a form or the cards. It stays visible while the player scrolls. */
export const LoadingOverlay = () => (
  <div className={styles.overlay}>
    <LoadingBox />
  </div>
);

/** Shown instead of a form while another deposit or withdrawal is pending. */
export const PaymentPendingMessage = () => (
  <>
    <LoadingBox />
    <EmptyMessage>{t("stillSending")}</EmptyMessage>
  </>
);
