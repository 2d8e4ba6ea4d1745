import { useTemplate } from "~/core/siteState";
import { localised } from "~/core/texts/texts";
import { GradientTextView } from "./GradientTextView";
import styles from "./SectionHeading.module.css";

const plain = ["mastiv", "harpel"];

/** The heading of a section. `text` is a key, or stands as it is. */
export function SectionHeading({ text }: { text: string }) {
  const template = useTemplate();
  const shown = localised(text);
  return (
    <h2 className={styles.heading}>
      {plain.includes(template) ? (
        <span className={styles.plain}>{shown}</span>
      ) : (
        <GradientTextView>{shown}</GradientTextView>
      )}
    </h2>
  );
}
