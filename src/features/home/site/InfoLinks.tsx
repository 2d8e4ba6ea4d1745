/*
 * Lists three information topics as plain text buttons under a heading, and a tap hands the topic
 * to `openInfoTopic`.
 */
import { t } from "~/core/texts/texts";
import { SectionHeading } from "../SectionHeading";
import styles from "./InfoLinks.module.css";
import { type InfoTopic, openInfoTopic } from "./infoTopics";

/**
 * Each entry serves as text key, React key and argument of `openInfoTopic`, so the entries must
 * differ.
 */
const topics: InfoTopic[] = ["info1", "info2", "info3"];

export function InfoLinks() {
  return (
    <div className={styles.panel}>
      <SectionHeading text="infoCenterText" />
      <ul className={styles.links}>
        {topics.map((topic) => (
          <li key={topic}>
            <button type="button" className="readable" onClick={() => openInfoTopic(topic)}>
              {t(topic)}
            </button>
          </li>
        ))}
      </ul>
    </div>
  );
}
