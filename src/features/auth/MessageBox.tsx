import { intoView } from "~/controls/intoView";
import { useBlockTapsOn } from "~/controls/layers";
import { localised } from "~/core/texts/texts";
import styles from "./MessageBox.module.css";

/** What came of the last try: a key, or the back office's words. */
export function MessageBox({ message, good = false }: { message: string | undefined; good?: boolean }) {
  useBlockTapsOn(message);
  return (
    message && (
      <p ref={intoView} className={good ? styles.good : styles.bad} role="alert">
        {localised(message)}
      </p>
    )
  );
}
