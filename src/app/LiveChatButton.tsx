import { MdChat } from "react-icons/md";
import { openContactLink } from "~/controls/outside/contactLinks";
import { t } from "~/core/texts/texts";
import styles from "./LiveChatButton.module.css";

/** Where there is no bottom menu. */
export function LiveChatButton() {
  return (
    <button
      type="button"
      className={styles.button}
      aria-label={t("LiveChat")}
      onClick={() => openContactLink("LiveChatUrl")}
    >
      <MdChat aria-hidden="true" />
    </button>
  );
}
