import { create } from "zustand";

/** What the information page opens with. Other pages choose it before they lead there. */
export type SelectionState = {
  infoSection: "Faq" | "Play" | "Affliates" | "Terms";
  faqCategory: string;
  /** The question that stands open. */
  faqItemIndex?: number;
  /** Whose games the guide explains. */
  guideTopic: string;
};

export const useSelectionState = create<SelectionState>()(() => ({
  infoSection: "Faq",
  faqCategory: "General",
  guideTopic: "Sportsbook",
}));
