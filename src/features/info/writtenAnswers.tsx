import { HtmlContent } from "~/controls/outside/HtmlContent";
import { goToPageKey } from "~/core/goToPageKey";
import { type SelectionState, useSelectionState } from "~/core/selectionState";
import { type TextKey, t } from "~/core/texts/texts";
import { guideHtml } from "./guideHtml";
import type { Question } from "./Questions";
import styles from "./writtenAnswers.module.css";

/** Link from an answer to another part of the information page. */
export type AnswerLink = { label: TextKey; target: Partial<SelectionState> };

function Answer({ text, link }: { text: TextKey; link?: AnswerLink }) {
  const openLink = () => {
    useSelectionState.setState({ ...link?.target, faqItemIndex: undefined });
    // Remounts the page, so that it is scrolled to the top.
    goToPageKey("Info", { remount: true });
  };
  return (
    <>
      <HtmlContent html={guideHtml(text)} />
      {link && (
        <button type="button" className={styles.link} onClick={openLink}>
          {t(link.label)}
        </button>
      )}
    </>
  );
}

/**
 * Creates questions from numbered translations, for example "termsSectionQue1" with the answer "termsSectionAns1".
 * The keys of `links` are numbers of questions.
 */
export const createQuestions = (
  name: string,
  count: number,
  links: Record<number, AnswerLink> = {},
): Question[] =>
  Array.from({ length: count }, (_, index) => {
    const number = index + 1;
    return {
      title: `${name}Que${number}` as TextKey,
      answer: () => <Answer text={`${name}Ans${number}` as TextKey} link={links[number]} />,
    };
  });
