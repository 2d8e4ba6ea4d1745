import { useTemplate } from "~/core/siteState";
import { localised } from "~/core/texts/texts";
import { GradientTextView } from "./GradientTextView";
import styles from "./SectionHeading.module.css";

/** A few templates paint their headings in one colour; the others have a gradient. */
const looks: Record<string, string | undefined> = {
  mastiv: `readable ${styles.plain}`,
  harpel: `readable ${styles.plain}`,
  fennic: styles.bar,
  colvey: styles.box,
};

/** The heading of a section. `text` is a key, or stands as it is. */
export function SectionHeading({ text }: { text: string }) {
  const look = looks[useTemplate()];
  const shown = localised(text);
  return (
    <h2 className={`${styles.heading} ${look ?? ""}`}>
      {look ? shown : <GradientTextView gradient="page-heading-gradient">{shown}</GradientTextView>}
    </h2>
  );
}
