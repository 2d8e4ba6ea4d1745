import type { BackOffice } from "./backOffice.ts";
import { readFormFields, readJson } from "./requestBody.ts";
import { requirePlayer } from "./sessions.ts";

/**
 * Promotions for deposits. The form offers promotions with `offered` for all deposits, and promotions with `bank` only
 * for deposits to this account of the site. Players have to know the codes of the other promotions.
 */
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
  // This promotion is still offered, although it has ended.
  { title: "Ramadan bonus", promo_code: "EXPIRED", min: 50_000, max: 500_000, offered: true },
];

/** Promotions that the deposit form offers. All values are strings. */
export const getOfferedPromotions = () =>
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

/** Title of a deposit's promotion. `event` is its ID, or its code if it has no ID. */
export const findPromotionTitle = (event: string) =>
  promotions.find(({ id, promo_code }) => (id ?? promo_code) === event && promo_code !== "EXPIRED")?.title;

/** Payment gateways identify promotions only by their codes. */
export const isPromotionCode = (code: unknown) =>
  promotions.some(({ promo_code }) => promo_code === code && code !== "EXPIRED");

const createPromotionEntry = ({ offered: _, bank: __, ...promotion }: (typeof promotions)[number]) =>
  promotion;

export const addDepositPromotionEndpoints = (backOffice: BackOffice) => {
  backOffice.post(
    "/promo_details",
    requirePlayer(async (c) => {
      const code = (await readFormFields(c)).select_name;
      const promotion = promotions.find(({ promo_code }) => promo_code === code?.toUpperCase());
      if (!promotion) return c.json({ message: "There is no such promotion." });
      return promotion.promo_code === "EXPIRED"
        ? c.json({ message: "This promotion is over." }, 422)
        : c.json({ data: createPromotionEntry(promotion) });
    }),
  );

  // Promotions that are only valid for deposits to one account of the site.
  backOffice.post(
    "/deposit-promo-details",
    requirePlayer(async (c) => {
      const { bank_id } = await readJson(c);
      const accountPromotions = promotions
        .filter(({ bank }) => bank && bank === bank_id)
        .map(createPromotionEntry);
      return c.json({
        data: { promotions: accountPromotions, is_show_promo: accountPromotions.length > 0, notes: "" },
      });
    }),
  );
};
