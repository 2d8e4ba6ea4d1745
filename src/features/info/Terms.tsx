/*
 * Shows the terms as a titled list of 15 questions, whose numbered keys are created once at import
 * and translated at render time.
 */
import { t } from "~/core/texts/texts";
import { Questions } from "./Questions";
import styles from "./TopicPicker.module.css";
import { createQuestions } from "./writtenAnswers";

const terms = createQuestions("termsSection", 15);

export function Terms() {
  return (
    <>
      <h2 className={`readable ${styles.bar}`}>{t("Terms & Conditions")}</h2>
      <Questions questions={terms} />
    </>
  );
}
