import { LoadingBox } from "~/controls/LoadingIndicator";
import { EmptyMessage } from "~/controls/QueryContent";
import { t } from "~/core/texts/texts";
import styles from "./DepositScreen.module.css";

/** The loading sign over a form or cards that have to wait, in sight wherever they are scrolled to. */
export const LoadingOverlay = () => (
  <div className={styles.underWay}>
    <LoadingBox />
  </div>
);

/** Stands in place of a form while money that the player has sent from another one is still on its way. */
export const StillSending = () => (
  <>
    <LoadingBox />
    <EmptyMessage>{t("stillSending")}</EmptyMessage>
  </>
);
