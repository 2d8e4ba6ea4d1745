/*
 * Renders questions as an accordion whose open item is kept in the selection state as an index.
 * Clicking a question writes the index, and the changed state then opens the item. The index is
 * shared by whichever list is on screen, so code that switches lists must clear it, or the
 * question at the same position would open in the new list.
 */
import { Accordion } from "@base-ui/react/accordion";
import type { ReactNode } from "react";
import { MdExpandMore } from "react-icons/md";
import { useScrollIntoViewOnOpen } from "~/controls/useScrollIntoViewOnOpen";
import { useSelectionState } from "~/core/selectionState";
import { type TextKey, t } from "~/core/texts/texts";
import styles from "./Questions.module.css";

export type Question = { title: TextKey; answer: () => ReactNode };

/** List of questions. Only one answer is open at a time, and closed answers aren't rendered. */
export function Questions({ questions, capitals }: { questions: Question[]; capitals?: boolean }) {
  // The accordion works with an array: `undefined` becomes [] and 2 becomes [2]. On the way back,
  // closing the open item yields an empty array, whose first element is `undefined` again.
  const open = useSelectionState((s) => s.faqItemIndex);
  return (
    <Accordion.Root
      className={capitals ? styles.capitals : undefined}
      value={open === undefined ? [] : [open]}
      onValueChange={([faqItemIndex]) => useSelectionState.setState({ faqItemIndex })}
    >
      {questions.map(({ title, answer }, index) => (
        <Item key={title} index={index} title={title} answer={answer} open={index === open} />
      ))}
    </Accordion.Root>
  );
}

/**
 * `value` must be the same index that the list stores, since the accordion matches items by it.
 */
function Item({ index, title, answer, open }: Question & { index: number; open: boolean }) {
  return (
    <Accordion.Item ref={useScrollIntoViewOnOpen(open)} className={styles.item} value={index}>
      <Accordion.Header className={styles.header} render={(props) => <h2 {...props} />}>
        <Accordion.Trigger className={`readable ${styles.question}`}>
          <span>{t(title)}</span>
          <MdExpandMore className={`readable ${styles.arrow}`} aria-hidden="true" />
        </Accordion.Trigger>
      </Accordion.Header>
      <Accordion.Panel className={`readable ${styles.answer}`}>{answer()}</Accordion.Panel>
    </Accordion.Item>
  );
}
