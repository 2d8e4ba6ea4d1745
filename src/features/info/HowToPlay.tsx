import { HtmlContent } from "~/controls/outside/HtmlContent";
import { type SelectionState, useSelectionState } from "~/core/selectionState";
import { type TextKey, t } from "~/core/texts/texts";
import { GameGuide } from "./GameGuide";
import { gameGuides } from "./gameGuides";
import { guideHtml } from "./guideHtml";
import styles from "./InfoBox.module.css";
import { type Question, Questions } from "./Questions";
import { TopicPicker } from "./TopicPicker";

const guide = (title: TextKey, game: keyof typeof gameGuides): Question => ({
  title,
  answer: () => <GameGuide parts={gameGuides[game]} />,
});

/** One text, or a guide for each game. */
const topics: Record<SelectionState["guideTopic"], TextKey | Question[]> = {
  Sportsbook: "howToPlaySportsBook",
  "Live Casino": [
    guide("howToPlayLiveCasinoQue1", "baccarat"),
    guide("howToPlayLiveCasinoQue2", "blackjack"),
    guide("howToPlayLiveCasinoQue3", "roulette"),
  ],
  Slots: "howToPlaySlots",
  Poker: [
    guide("howToPlayPokerQue1", "poker"),
    guide("howToPlayPokerQue2", "omaha"),
    guide("howToPlayPokerQue3", "capsa"),
    guide("howToPlayPokerQue4", "ceme"),
    guide("howToPlayPokerQue7", "dominoQQ"),
  ],
};

const names = Object.keys(topics) as SelectionState["guideTopic"][];

export function HowToPlay() {
  const topic = useSelectionState((s) => s.guideTopic);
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
