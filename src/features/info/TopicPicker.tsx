/*
 * Wraps the shared select for choosing a topic, translating each topic for display while passing
 * the untranslated key to the caller. It keeps no state: the caller supplies the chosen topic and
 * stores the new one.
 */
import { Select } from "~/controls/fields/Select";
import { type TextKey, t } from "~/core/texts/texts";
import styles from "./TopicPicker.module.css";

type Props<Topic extends TextKey> = {
  label: string;
  topics: readonly Topic[];
  chosen: Topic;
  /**
   * Gets one of `topics`, as the entries' values are taken from there.
   */
  onChoose: (topic: Topic) => void;
};

/** Select whose options are translation keys. */
export function TopicPicker<Topic extends TextKey>({ label, topics, chosen, onChoose }: Props<Topic>) {
  return (
    <div className={`readable ${styles.picker}`}>
      <Select
        label={label}
        labelHidden
        entries={topics.map((topic) => ({ value: topic, label: t(topic) }))}
        value={chosen}
        onChange={(topic) => onChoose(topic as Topic)}
      />
    </div>
  );
}
