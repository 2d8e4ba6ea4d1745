import { HtmlContent } from "~/controls/outside/HtmlContent";
import { goToPageKey } from "~/core/goToPageKey";
import { type SelectionState, useSelectionState } from "~/core/selectionState";
import { type TextKey, t } from "~/core/texts/texts";
import { guideHtml } from "./guideHtml";
import type { Question } from "./Questions";
import styles from "./writtenAnswers.module.css";

/** From an answer to another place of the information page. */
export type Way = { label: TextKey; to: Partial<SelectionState> };

function Answer({ text, way }: { text: TextKey; way?: Way }) {
  const follow = () => {
    useSelectionState.setState({ ...way?.to, faqItemIndex: undefined });
    // The page is built anew, so that it stands at its top.
    goToPageKey("Info", { afresh: true });
  };
  return (
    <>
      <HtmlContent html={guideHtml(text)} />
      {way && (
        <button type="button" className={styles.way} onClick={follow}>
          {t(way.label)}
        </button>
      )}
    </>
  );
}

/** questionsOf("termsSection", 15): "termsSectionQue1" with "termsSectionAns1", up to 15. Ways go by these numbers. */
export const questionsOf = (name: string, count: number, ways: Record<number, Way> = {}): Question[] =>
  Array.from({ length: count }, (_, index) => {
    const number = index + 1;
    return {
      title: `${name}Que${number}` as TextKey,
      answer: () => <Answer text={`${name}Ans${number}` as TextKey} way={ways[number]} />,
    };
  });
