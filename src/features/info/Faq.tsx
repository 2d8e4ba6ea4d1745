import { useSelectionState } from "~/core/selectionState";
import { t } from "~/core/texts/texts";
import { BankingInfo } from "./BankingInfo";
import { Questions } from "./Questions";
import { TopicPicker } from "./TopicPicker";
import { questionsOf, type Way } from "./writtenAnswers";

const affiliates: Way = { label: "tizmoSportsAffliateHeader", to: { infoSection: "Affliates" } };
const banking: Way = { label: "Banking", to: { faqCategory: "Banking" } };

const questions = {
  General: questionsOf("faqGeneralSection", 9, { 3: affiliates, 7: banking }),
  Deposits: questionsOf("faqDepositSection", 7, { 7: banking }),
  Withdrawal: questionsOf("faqWithdrawSection", 5),
  Gaming: questionsOf("faqGamingSection", 4),
  Technical: questionsOf("faqTechnicalSection", 1),
};

const categories = ["General", "Deposits", "Withdrawal", "Gaming", "Technical", "Banking"] as const;

export function Faq() {
  const category = useSelectionState((s) => s.faqCategory);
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
