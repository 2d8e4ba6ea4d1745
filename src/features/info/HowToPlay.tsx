/*
 * Shows the game instructions for the topic that is chosen in the selection state. A topic maps
 * either to one translated HTML text or to a list of questions whose answers are guides built from
 * structured data. The picker writes the topic back to the same state, which renders the matching
 * content.
 */
import { HtmlContent } from "~/controls/outside/HtmlContent";
import { type SelectionState, useSelectionState } from "~/core/selectionState";
import { type TextKey, t } from "~/core/texts/texts";
import { GameGuide } from "./GameGuide";
import { gameGuides } from "./gameGuides";
import { guideHtml } from "./guideHtml";
import styles from "./InfoBox.module.css";
import { type Question, Questions } from "./Questions";
import { TopicPicker } from "./TopicPicker";

const createGuide = (title: TextKey, game: keyof typeof gameGuides): Question => ({
  title,
  // A function, so that the list of questions can be created once at import while the guide is
  // translated only when it is rendered.
  answer: () => <GameGuide parts={gameGuides[game]} />,
});

/** Each topic has either a single text or a list of guides. */
const topics: Record<SelectionState["guideTopic"], TextKey | Question[]> = {
  Sportsbook: "howToPlaySportsBook",
  "Live Casino": [
    createGuide("howToPlayLiveCasinoQue1", "baccarat"),
    createGuide("howToPlayLiveCasinoQue2", "blackjack"),
    createGuide("howToPlayLiveCasinoQue3", "roulette"),
  ],
  Slots: "howToPlaySlots",
  Poker: [
    createGuide("howToPlayPokerQue1", "poker"),
    createGuide("howToPlayPokerQue2", "omaha"),
    createGuide("howToPlayPokerQue3", "capsa"),
    createGuide("howToPlayPokerQue4", "ceme"),
    createGuide("howToPlayPokerQue7", "dominoQQ"),
  ],
};

/**
 * The picker offers the topics in the order in which they are written above.
 */
const names = Object.keys(topics) as SelectionState["guideTopic"][];

export function HowToPlay() {
  const topic = useSelectionState((s) => s.guideTopic);
  // The type of the entry decides the layout: a string is a text key, anything else a list of
  // questions.
  const content = topics[topic];
  return (
    <>
      <TopicPicker
        label={t("How to Play")}
        topics={names}
        chosen={topic}
        onChoose={(guideTopic) => useSelectionState.setState({ guideTopic, faqItemIndex: undefined })}
      />
      {typeof content === "string" ? (
        <div className={`readable ${styles.box}`}>
          <HtmlContent html={guideHtml(content)} />
        </div>
      ) : (
        <Questions key={topic} questions={content} capitals />
      )}
    </>
  );
}
