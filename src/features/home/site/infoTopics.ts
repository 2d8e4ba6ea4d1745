/*
 * Maps each information topic to the part of the selection state that shows it, and opens the
 * information page there.
 */
import { goToPageKey } from "~/core/goToPageKey";
import { type SelectionState, useSelectionState } from "~/core/selectionState";

/** Part of the information page that each topic opens. */
const topics = {
  info1: { infoSection: "Play", guideTopic: "Sportsbook" },
  info4: { infoSection: "Play", guideTopic: "Slots" },
  info2: { infoSection: "Faq", faqCategory: "Deposits", faqItemIndex: 6 },
  info3: { infoSection: "Faq", faqCategory: "Withdrawal", faqItemIndex: 4 },
} satisfies Record<string, Partial<SelectionState>>;

export type InfoTopic = keyof typeof topics;

export const infoTopics = Object.keys(topics) as InfoTopic[];

export const openInfoTopic = (topic: InfoTopic) => {
  // Stored before the navigation, so that the page finds the chosen section when it opens.
  useSelectionState.setState(topics[topic]);
  goToPageKey("Info");
};
