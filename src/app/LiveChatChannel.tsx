/*
 * Offers live chat as an icon button for use inside a menu, so a click first closes the menus and
 * then opens the contact link.
 */
import { MdChat } from "react-icons/md";
import { openContactLink } from "~/controls/contactLinks";
import { t } from "~/core/texts/texts";
import styles from "./LiveChatChannel.module.css";
import { closeMenus } from "./menus";

export function LiveChatChannel() {
  const open = () => {
    closeMenus();
    void openContactLink("LiveChatUrl");
  };
  return (
    <button type="button" className={styles.channel} aria-label={t("LiveChat")} onClick={open}>
      <MdChat aria-hidden="true" />
    </button>
  );
}
