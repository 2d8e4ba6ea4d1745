import { HtmlContent } from "~/controls/outside/HtmlContent";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import styles from "./CustomMenuPage.module.css";

/** Page with HTML that the site has written. */
export function CustomMenuPage() {
  const html = useSiteState((s) => s.common?.customMenus.content);
  return (
    <div className={styles.page}>{html ? <HtmlContent html={html} siteStyles /> : t("Coming soon")}</div>
  );
}
