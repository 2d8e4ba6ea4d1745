import { LoadingBox } from "~/controls/LoadingIndicator";
import styles from "./DepositScreen.module.css";

/** Over what it holds up, wherever that is scrolled to. */
export const UnderWay = () => (
  <div className={styles.underWay}>
    <LoadingBox />
  </div>
);
