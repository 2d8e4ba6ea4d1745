import { useTemplate } from "~/core/siteState";
import { localised } from "~/core/texts/texts";
import { GradientTextView } from "./GradientTextView";
import styles from "./SectionHeading.module.css";

/** Headings have a gradient, except in these templates. */
const classNames: Record<string, string | undefined> = {
  mastiv: `readable ${styles.plain}`,
  harpel: `readable ${styles.plain}`,
  fennic: styles.bar,
  colvey: styles.box,
};

/** `text` is a translation key or plain text. */
export function SectionHeading({ text }: { text: string }) {
  const className = classNames[useTemplate()];
  const shown = localised(text);
  return (
    <h2 className={`${styles.heading} ${className ?? ""}`}>
      {className ? shown : <GradientTextView gradient="page-heading-gradient">{shown}</GradientTextView>}
    </h2>
  );
}
