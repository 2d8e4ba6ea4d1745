/*
 * Renders the shared list of information topics, each with a "View More" button that calls
 * `openInfoTopic`.
 */
import { t } from "~/core/texts/texts";
import type { InfoLook } from "../homeLayouts";
import { SectionHeading } from "../SectionHeading";
import styles from "./InfoPanel.module.css";
import { infoTopics, openInfoTopic } from "./infoTopics";

/** Common questions of new players, with buttons that open the answers. */
export function InfoPanel({ look }: { look: InfoLook }) {
  // The section is named by `aria-label` because only the "tarvel" look has a visible heading. The
  // buttons all read "View More", so their labels add the topic, for instance "View More: info2",
  // to tell them apart for screen readers.
  return (
    <section className={`${styles.panel} ${styles[look]}`} aria-label={t("infoCenterText")}>
      {look === "tarvel" && <SectionHeading text="infoCenterText" />}
      <ul className={styles.topics}>
        {infoTopics.map((topic) => (
          <li key={topic}>
            <span className="outlined-text">{t(topic)}</span>
            <button
              type="button"
              aria-label={`${t("View More")}: ${t(topic)}`}
              onClick={() => openInfoTopic(topic)}
            >
              <span className={styles.viewMore}>{t("View More")}</span>
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
}
