import { create } from "zustand";

/** Selection on the information page. Other pages can set it before they open the information page. */
export type SelectionState = {
  infoSection: "Terms" | "Faq" | "Play" | "Affliates";
  faqCategory: "General" | "Deposits" | "Withdrawal" | "Gaming" | "Technical" | "Banking";
  /** Index of the open question. */
  faqItemIndex?: number;
  /** Type of game that the guide explains. */
  guideTopic: "Sportsbook" | "Live Casino" | "Slots" | "Poker";
};

export const useSelectionState = create<SelectionState>()(() => ({
  infoSection: "Faq",
  faqCategory: "General",
  guideTopic: "Sportsbook",
}));
