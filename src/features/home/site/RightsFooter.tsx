import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { appInfo } from "~/platform/appInfo";
import styles from "./RightsFooter.module.css";

/** The line that closes the site's pages. */
export function RightsFooter() {
  const title = useSiteState((s) => s.common?.settings.webTitle ?? "");
  return (
    <p className={`readable ${styles.line}`}>
      {`${new Date().getFullYear()} ${title} ${t("All rights reserved.")} 18+ v${appInfo.version}`}
    </p>
  );
}
