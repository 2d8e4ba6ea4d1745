import { parseLimit } from "~/core/amounts";
import { requestPostQuery } from "~/core/api/client";
import { readResponse } from "~/core/api/fetchData";
import { readResponseMessage } from "~/core/records/apiResult";
import { title } from "~/core/records/plainText";
import { flag, listOf, object, type Raw, text } from "~/core/records/read";

export type DepositPromotion = {
  id?: string;
  code: string;
  title: string;
  /** Minimum deposit. */
  min?: number;
  /** Maximum bonus. */
  max?: number;
  /** The bonus is paid after the player has met the turnover requirement. */
  afterTurnover: boolean;
  notes?: string;
};

/** Reads a promotion from a list or from a "promo_details" response. Some fields have different names in the two. */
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

/** Reads the promotions from the response for a deposit form. */
export const readPromotionOffer = (data: Raw) => ({
  promotions: listOf(data.promotion_array, (raw) => (text(raw.promo_code) ? readPromotion(raw) : undefined)),
  promotionsAllowed: flag(data.user_allow_promo, false),
  // One response has a trailing space in this key.
  promotionRunning: flag(data.user_promo_exists ?? data["user_promo_exists "], false),
});

export type PromotionOffer = ReturnType<typeof readPromotionOffer>;

/** Returns the promotion if the player can use it now. Otherwise rejects with the back office's message. */
export const checkPromotion = async (code: string): Promise<DepositPromotion> =>
  readResponse(await requestPostQuery("promo_details", { form: { select_name: code } }), (body) =>
    // A message means a refusal, even if the response also contains a promotion.
    readResponseMessage(body) ? undefined : readPromotion(object(object(body)?.data) ?? {}),
  );
