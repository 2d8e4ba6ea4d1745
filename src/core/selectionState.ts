import { create } from "zustand";

/** What the information page shows. Other pages choose it before they lead there. */
export type SelectionState = {
  infoSection: "Terms" | "Faq" | "Play" | "Affliates";
  faqCategory: "General" | "Deposits" | "Withdrawal" | "Gaming" | "Technical" | "Banking";
  /** The question that stands open, counted from 0. */
  faqItemIndex?: number;
  /** Whose games the guide explains. */
  guideTopic: "Sportsbook" | "Live Casino" | "Slots" | "Poker";
};

export const useSelectionState = create<SelectionState>()(() => ({
  infoSection: "Faq",
  faqCategory: "General",
  guideTopic: "Sportsbook",
}));
