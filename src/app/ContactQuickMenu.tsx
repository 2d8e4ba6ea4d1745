/*
 * Wraps the contact channels in the quick menu named "contact", the same name that the bottom
 * menu's contact button toggles.
 */
import { t } from "~/core/texts/texts";
import styles from "./ContactQuickMenu.module.css";
import { QuickMenu } from "./QuickMenu";
import { Screen } from "./Screen";
import { shellScreens } from "./shellScreens";

export function ContactQuickMenu() {
  return (
    <QuickMenu menu="contact" label={t("MenuContactUs")} className={styles.menu}>
      <Screen screen={shellScreens.contactChannels} quiet />
    </QuickMenu>
  );
}
