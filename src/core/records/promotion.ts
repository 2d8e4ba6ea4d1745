import { title } from "./plainText";
import { decimal, flag, integer, listOf, object, text } from "./read";

export type RemainingTime = { years?: number; days?: number; hours?: number };

/** A promotion that the site offers to everybody. */
export type Promotion = {
  id?: string;
  name?: string;
  image?: string;
  /** HTML from the back office. */
  description?: string;
  /** Game types in a single string. */
  filterTypes: string;
  /** `undefined` if the promotion has no end date. */
  remaining?: RemainingTime;
};

export const readPromotions = (value: unknown): Promotion[] | undefined => {
  const data = object(value);
  return (
    data &&
    listOf(data.banners, (raw) => ({
      id: text(raw.rowId) ?? text(raw.id),
      name: title(raw.name),
      image: text(raw.image),
      description: text(raw.description),
      filterTypes: text(raw.filterTypes) ?? "",
      remaining: flag(raw.no_limit, true)
        ? undefined
        : {
            years: integer(raw.remaining_years),
            days: integer(raw.remaining_days),
            hours: integer(raw.remaining_hrs),
          },
    }))
  );
};

/** The promotion of the player's last deposit. Amounts are shown as the back office sends them. */
export type MyPromotion = {
  title?: string;
  kind?: string;
  bonus?: string;
  reachedTurnover?: string;
  turnover?: string;
  /** Only set if the player also has to reach an amount of winnings. */
  winning?: { total?: string; target?: string };
  endsAt?: string;
  status?: string;
};

const promotionKind = (givenType: number | undefined, defaultKind: string | undefined) => {
  if (givenType === undefined) return defaultKind;
  return givenType === 0 ? "Bonus Give Ahead" : "Bonus is given after reaching TurnOver requirements";
};

/** Returns `null` if the player has no promotion. */
export const readMyPromotion = (value: unknown): MyPromotion | null => {
  const data = object(value);
  const event = object(data?.promo_event_info);
  const own = object(data?.myPromo);
  if (!event && !own) return null;
  const total = text(own?.reached_total);
  return {
    title: title(event?.event_title),
    kind: promotionKind(decimal(own?.given_type), text(own?.promo_type)),
    bonus: text(own?.total),
    reachedTurnover: text(own?.reached_turnover),
    turnover: text(own?.stored_turnover),
    winning:
      integer(own?.winning_multiply_check) === 1
        ? {
            total: total && [text(data?.currency), total].filter(Boolean).join(" "),
            target: text(own?.winning_target),
          }
        : undefined,
    endsAt: text(own?.promotion_end_at),
    status: text(own?.status_name),
  };
};
