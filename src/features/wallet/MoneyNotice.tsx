/*
 * Renders a titled box around the site's HTML, which is displayed by `HtmlContent`; if the text is
 * missing or empty, no box appears.
 */
import { HtmlContent } from "~/controls/outside/HtmlContent";
import { t } from "~/core/texts/texts";
import styles from "./MoneyNotice.module.css";

/** The site's notice about deposits or withdrawals, in HTML. */
export function MoneyNotice({ html }: { html: string | undefined }) {
  return (
    html && (
      <aside className={`readable ${styles.notice}`} aria-label={t("hintNotice")}>
        <h2 className={styles.title}>{t("hintNotice")}</h2>
        <HtmlContent html={html} />
      </aside>
    )
  );
}
