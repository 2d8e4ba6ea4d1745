import { parseLimit } from "~/core/amounts";
import { requestPostQuery } from "~/core/api/client";
import { readReply } from "~/core/api/fetchData";
import { wordsIn } from "~/core/records/answer";
import { title } from "~/core/records/plainText";
import { flag, listOf, object, type Raw, text } from "~/core/records/read";

/** What a deposit may take part in. */
export type DepositPromotion = {
  id?: string;
  code: string;
  title: string;
  /** The least that has to be paid in for it. */
  min?: number;
  /** The most that it gives. */
  max?: number;
  /** It is given once the player has played enough. */
  afterTurnover: boolean;
  notes?: string;
};

/** Reads a promotion out of a list or out of the answer to a code: some fields have other names there. */
export const readPromotion = (raw: Raw): DepositPromotion | undefined => {
  const [id, code] = [text(raw.id), text(raw.promo_code)];
  if (!id && !code) return undefined;
  return {
    id,
    code: code ?? id ?? "",
    title: title(raw.title) ?? code ?? "",
    min: parseLimit(raw.min ?? raw.min_deposit),
    max: parseLimit(raw.max ?? raw.max_deposit),
    afterTurnover: flag(raw.IsAfterTO) ?? (text(raw.given_after_turnover) ?? "0") !== "0",
    notes: title(raw.promo_subsidy_notes),
  };
};

/** What the form of a deposit says of promotions. */
export const readPromotionOffer = (data: Raw) => ({
  promotions: listOf(data.promotion_array, (raw) => (text(raw.promo_code) ? readPromotion(raw) : undefined)),
  promotionsAllowed: flag(data.user_allow_promo, false),
  // One of the site's forms has a blank in this name.
  promotionRunning: flag(data.user_promo_exists ?? data["user_promo_exists "], false),
});

export type PromotionOffer = ReturnType<typeof readPromotionOffer>;

/** Asks whether this player may have a promotion now. Fails with the site's words. */
export const askPromotion = async (code: string): Promise<DepositPromotion> =>
  readReply(await requestPostQuery("promo_details", { form: { select_name: code } }), (body) =>
    // Words are a refusal, whatever comes with them.
    wordsIn(body) ? undefined : readPromotion(object(object(body)?.data) ?? {}),
  );
