import { HtmlContent } from "~/controls/outside/HtmlContent";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import styles from "./CustomMenuPage.module.css";

/** Page with the site's custom HTML. */
export function CustomMenuPage() {
  // Undefined until the site's data has loaded, so the page shows "Coming soon" then, just as for
  // a site without custom content.
  const html = useSiteState((s) => s.common?.customMenus.content);
  return (
    <div className={styles.page}>{html ? <HtmlContent html={html} siteStyles /> : t("Coming soon")}</div>
  );
}
