import { useBlockTapsOnMessage } from "~/controls/layers";
import { scrollIntoView } from "~/controls/scrollIntoView";
import { localised } from "~/core/texts/texts";
import styles from "./MessageBox.module.css";

/** Shows the outcome of a request. `message` is a translation key or a message of the back office. */
export function MessageBox({ message, success = false }: { message: string | undefined; success?: boolean }) {
  useBlockTapsOnMessage(message);
  return (
    message && (
      <p ref={scrollIntoView} className={success ? styles.success : styles.error} role="alert">
        {localised(message)}
      </p>
    )
  );
}
