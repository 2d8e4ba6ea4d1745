/*
 * Loads the promotions and sorts them into tabs by searching each promotion's `filterTypes` for
 * the tab's text.
 */
import { useQuery } from "@tanstack/react-query";
import { fetchData } from "~/core/api/fetchData";
import { type Promotion, readPromotions } from "~/core/records/promotion";
import type { TextKey } from "~/core/texts/texts";

export const usePromotions = () =>
  useQuery({ queryKey: ["promotion"], queryFn: () => fetchData("promotion", readPromotions) });

/** Text that a promotion's `filterTypes` must contain to appear in the tab. */
export const promotionTabs = {
  All: "",
  Special: "Special",
  Sports: "Sports",
  Slots: "Slot",
  Casino: "Casino",
  Others: "Others",
} satisfies Partial<Record<TextKey, string>>;

export type PromotionTab = keyof typeof promotionTabs;

/**
 * The match is a case-sensitive substring search, so "Slots,Casino" contains "Slot" and "Casino"
 * and appears in both tabs, while "slot" matches neither.
 */
export const promotionsInTab = (tab: PromotionTab, promotions: Promotion[]): Promotion[] =>
  promotions.filter(({ filterTypes }) => filterTypes.includes(promotionTabs[tab]));
