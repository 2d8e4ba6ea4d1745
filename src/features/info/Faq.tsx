/*
 * Shows the questions of the chosen category, or the bank table for Banking. The category is kept
 * in the shared selection state, so the picker, links in answers and other pages can all change
 * it.
 */
import { useSelectionState } from "~/core/selectionState";
import { t } from "~/core/texts/texts";
import { BankingInfo } from "./BankingInfo";
import { Questions } from "./Questions";
import { TopicPicker } from "./TopicPicker";
import { type AnswerLink, createQuestions } from "./writtenAnswers";

/**
 * This link leaves the FAQ for another section, while the next one only switches the category.
 */
const affiliates: AnswerLink = { label: "tizmoSportsAffliateHeader", target: { infoSection: "Affliates" } };
const banking: AnswerLink = { label: "Banking", target: { faqCategory: "Banking" } };

const questions = {
  General: createQuestions("faqGeneralSection", 9, { 3: affiliates, 7: banking }),
  Deposits: createQuestions("faqDepositSection", 7, { 7: banking }),
  Withdrawal: createQuestions("faqWithdrawSection", 5),
  Gaming: createQuestions("faqGamingSection", 4),
  Technical: createQuestions("faqTechnicalSection", 1),
};

/**
 * Banking has no entry in `questions`, so it has to be handled before the lookup. Any other
 * category added here needs an entry there.
 */
const categories = ["General", "Deposits", "Withdrawal", "Gaming", "Technical", "Banking"] as const;

export function Faq() {
  const category = useSelectionState((s) => s.faqCategory);
  // Choosing a category clears the selected item, because its index belongs to the previous list.
  // The key remounts `Questions`, so no local state is carried over either.
  return (
    <>
      <TopicPicker
        label={t("FAQ")}
        topics={categories}
        chosen={category}
        onChoose={(faqCategory) => useSelectionState.setState({ faqCategory, faqItemIndex: undefined })}
      />
      {category === "Banking" ? (
        <BankingInfo />
      ) : (
        <Questions key={category} questions={questions[category]} />
      )}
    </>
  );
}
