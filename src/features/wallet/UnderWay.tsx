import { Nothing } from "~/controls/Loaded";
import { LoadingBox } from "~/controls/LoadingIndicator";
import { t } from "~/core/texts/texts";
import styles from "./DepositScreen.module.css";

/** Over what it holds up, wherever that is scrolled to. */
export const UnderWay = () => (
  <div className={styles.underWay}>
    <LoadingBox />
  </div>
);

/** In place of a form whose player has money on its way already, sent from a form that he has left. */
export const StillSending = () => (
  <>
    <LoadingBox />
    <Nothing>{t("stillSending")}</Nothing>
  </>
);
