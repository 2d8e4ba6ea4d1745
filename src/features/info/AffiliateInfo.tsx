/*
 * Shows the affiliate information as a series of sections, each with a translated heading and HTML
 * from the guide.
 */
import { HtmlContent } from "~/controls/outside/HtmlContent";
import { t } from "~/core/texts/texts";
import { guideHtml } from "./guideHtml";
import styles from "./InfoBox.module.css";

/**
 * Each name is passed to `guideHtml` and, with "Header" appended, is also a text key, such as
 * `wePromisedHeader`.
 */
const parts = ["tizmoSportsAffliate", "whyTIZMOAffliate", "wePromised", "stabilitySecurity"] as const;

export function AffiliateInfo() {
  return (
    <div className={`readable ${styles.box} ${styles.affiliate}`}>
      {parts.map((part) => (
        <section key={part}>
          <h2 className="readable">{t(`${part}Header`)}</h2>
          <HtmlContent html={guideHtml(part)} />
        </section>
      ))}
    </div>
  );
}
