import { HtmlContent } from "~/controls/outside/HtmlContent";
import { isHtml } from "~/core/records/plainText";
import styles from "./MessageContent.module.css";

/** A text of the back office: HTML, or words in lines of their own. */
export function MessageContent({ text }: { text: string }) {
  return isHtml(text) ? <HtmlContent html={text} /> : <p className={styles.words}>{text}</p>;
}
