import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { appInfo } from "~/platform/appInfo";
import styles from "./RightsFooter.module.css";

/** Copyright line at the end of the home page. */
export function RightsFooter() {
  const title = useSiteState((s) => s.common?.settings.webTitle ?? "");
  const owner = `© ${new Date().getFullYear()} ${title}`.trim();
  const rights = t("All rights reserved.");
  // Adds a missing full stop to the first part if the second part ends with a full stop. The Thai and Chinese texts
  // have no full stop.
  const fullStop = rights.endsWith(".") && !/[.!?…。！？]$/.test(owner) ? "." : "";
  return (
    <p className={`readable ${styles.line}`}>{`${owner}${fullStop} ${rights} 18+ · v${appInfo.version}`}</p>
  );
}
