import type { BackOffice } from "./backOffice.ts";
import { formFields, jsonFields } from "./requestBody.ts";
import { forPlayer } from "./sessions.ts";

/** What a deposit may take part in: some the player chooses, of others he has to know the code. */
const promotions = [
  {
    id: "64f1dea0000000000000000001",
    title: "Weekend bonus 20%",
    promo_code: "WEEKEND",
    min: 100_000,
    max: 500_000,
    IsAfterTO: true,
    offered: true,
  },
  {
    title: "First deposit of the day",
    promo_code: "DAILY5",
    min_deposit: "50000",
    max_deposit: "100000",
    offered: true,
  },
  {
    id: "64f1dea0000000000000000003",
    title: "Welcome to our friends",
    promo_code: "BONUS10",
    min: "50000",
    max: "250000",
  },
  { title: "Automatic deposit bonus 5%", promo_code: "EWALLET5", min: "50000", max: "500000" },
  {
    id: "64f1dea0000000000000000005",
    title: "Paid to Monsoon Bank: 1% more",
    promo_code: "MANDIRI1",
    min: 50_000,
    max: 1_000_000,
    promo_subsidy_notes: "Only for transfers from a Monsoon Bank account.",
    bank: "64f1ba0000000000000000a3",
  },
  // Offered still, and over all the same.
  { title: "Ramadan bonus", promo_code: "EXPIRED", min: 50_000, max: 500_000, offered: true },
];

/** Promotions of the form itself: all texts. */
export const offeredPromotions = () =>
  promotions
    .filter(({ offered }) => offered)
    .map(({ promo_code, title, min, min_deposit, max, max_deposit, IsAfterTO }) => ({
      promo_code,
      title,
      min: String(min ?? min_deposit),
      max: String(max ?? max_deposit),
      given_after_turnover: IsAfterTO ? "1" : "0",
      deposit_method: "all",
    }));

/** Title of the one that a deposit takes part in. It is named by its id, or by its code when it has none. */
export const promotionTitle = (event: string) =>
  promotions.find(({ id, promo_code }) => (id ?? promo_code) === event && promo_code !== "EXPIRED")?.title;

/** Gateways know them by their codes only. */
export const isPromotionCode = (code: unknown) =>
  promotions.some(({ promo_code }) => promo_code === code && code !== "EXPIRED");

const entry = ({ offered: _, bank: __, ...promotion }: (typeof promotions)[number]) => promotion;

export const addDepositPromotions = (backOffice: BackOffice) => {
  backOffice.post(
    "/promo_details",
    forPlayer(async (c) => {
      const code = (await formFields(c)).select_name;
      const found = promotions.find(({ promo_code }) => promo_code === code?.toUpperCase());
      if (!found) return c.json({ message: "There is no such promotion." });
      return found.promo_code === "EXPIRED"
        ? c.json({ message: "This promotion is over." }, 422)
        : c.json({ data: entry(found) });
    }),
  );

  // One of the site's accounts has promotions of its own.
  backOffice.post(
    "/deposit-promo-details",
    forPlayer(async (c) => {
      const { bank_id } = await jsonFields(c);
      const own = promotions.filter(({ bank }) => bank && bank === bank_id).map(entry);
      return c.json({ data: { promotions: own, is_show_promo: own.length > 0, notes: "" } });
    }),
  );
};
