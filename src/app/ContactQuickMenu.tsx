import { t } from "~/core/texts/texts";
import styles from "./ContactQuickMenu.module.css";
import { framePlaces } from "./framePlaces";
import { QuickMenu } from "./QuickMenu";
import { Screen } from "./Screen";

export function ContactQuickMenu() {
  return (
    <QuickMenu menu="contact" label={t("MenuContactUs")} className={styles.menu}>
      <Screen screen={framePlaces.contactChannels} quiet />
    </QuickMenu>
  );
}
