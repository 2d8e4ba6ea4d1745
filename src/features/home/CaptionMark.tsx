import { localised } from "~/core/texts/texts";
import styles from "./CaptionMark.module.css";

/** A few small words in the middle, above games. */
export const CaptionMark = ({ text }: { text: string }) => (
  <p className={styles.caption}>{localised(text)}</p>
);
