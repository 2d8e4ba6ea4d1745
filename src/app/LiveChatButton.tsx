/*
 * Offers live chat as a single icon button, which hands the channel key `LiveChatUrl` to
 * `openContactLink` and keeps no state of its own.
 */
import { MdChat } from "react-icons/md";
import { IconButton } from "~/controls/IconButton";
import { openContactLink } from "~/controls/outside/contactLinks";
import { t } from "~/core/texts/texts";
import styles from "./LiveChatButton.module.css";

/** Shown if the site has no bottom menu. */
export function LiveChatButton() {
  return (
    <IconButton
      icon={MdChat}
      label={t("LiveChat")}
      className={styles.button}
      onClick={() => openContactLink("LiveChatUrl")}
    />
  );
}
