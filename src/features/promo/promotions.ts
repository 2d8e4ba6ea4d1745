import { useQuery } from "@tanstack/react-query";
import { fetchData } from "~/core/api/fetchData";
import { type Promotion, readPromotions } from "~/core/records/promotion";
import type { TextKey } from "~/core/texts/texts";

export const usePromotions = () =>
  useQuery({ queryKey: ["promotion"], queryFn: () => fetchData("promotion", readPromotions) });

/** What a promotion's kinds have to contain to stand under a tab. */
export const promotionTabs = {
  All: "",
  Special: "Special",
  Sports: "Sports",
  Slots: "Slot",
  Casino: "Casino",
  Others: "Others",
} satisfies Partial<Record<TextKey, string>>;

export type PromotionTab = keyof typeof promotionTabs;

export const promotionsUnder = (tab: PromotionTab, promotions: Promotion[]): Promotion[] =>
  promotions.filter(({ filterTypes }) => filterTypes.includes(promotionTabs[tab]));
