/*
 * Keeps the promotion that a player is playing for, and describes it and the promotions on offer
 * as JSON. `startPromotion` writes `player.promotion`, a single slot, so a player has at most one
 * promotion at a time. `/promo/my-promo` turns this state into display values on each request.
 * `/promotion` doesn't depend on it: it builds its banners from fixed data, and needs the
 * request's context for the image URLs.
 */
import type { Context } from "hono";
import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { formatShortAmount } from "./formatShortAmount.ts";
import { createConditionsFromWord } from "./pastedTexts.ts";
import { requirePlayer } from "./sessions.ts";
import { getImageUrl } from "./staticFiles.ts";

/** Promotion that was started by a deposit. */
export type RunningPromotion = {
  title: string;
  /** The player gets the bonus before reaching the turnover, not after it. */
  isGivenFirst: boolean;
  bonus: number;
  /**
   * Counts as reached as soon as `reachedTurnover` is equal to it.
   */
  turnoverTarget: number;
  reachedTurnover: number;
  /** Some promotions also require winnings. */
  winning?: { target: number; reached: number };
  /**
   * Text without a time zone, which is sent to the client unchanged.
   */
  endsAt: string;
};

/**
 * An unfinished promotion with losses: the winnings stand at -75,000 of 500,000, so `reached` may
 * be below zero. Its status is still "Approved" at 1,250,000 of 3,000,000, because the bonus is
 * given first.
 */
export const examplePromotion: RunningPromotion = {
  title: "Weekend reload 20%",
  isGivenFirst: true,
  bonus: 100_000,
  turnoverTarget: 3_000_000,
  reachedTurnover: 1_250_000,
  winning: { target: 500_000, reached: -75_000 },
  endsAt: "2027-01-31 23:59:59",
};

/** Starts a promotion with a bonus of 10%. The required turnover is five times the sum of deposit and bonus. */
export const startPromotion = (player: Account, title: string, deposit: number) => {
  // A deposit of 200,000 gives a bonus of 20,000 and a target of (200,000 + 20,000) * 5 =
  // 1,100,000. Nothing is rounded here.
  const bonus = deposit / 10;
  // The first ten characters of the ISO text are the UTC date. A start on 2027-01-01 at 10:00 UTC
  // leads to "2027-01-31 23:59:59", the end of the thirtieth day after it.
  const endDate = new Date(Date.now() + 30 * 24 * 60 * 60 * 1000).toISOString().slice(0, 10);
  // The new object replaces a promotion that is still running, together with its progress. It has
  // no `winning`, so bets count towards its turnover alone.
  player.promotion = {
    title,
    isGivenFirst: false,
    bonus,
    turnoverTarget: (deposit + bonus) * 5,
    reachedTurnover: 0,
    endsAt: `${endDate} 23:59:59`,
  };
};

/**
 * Without a condition on winnings, `reached_total` is undefined and disappears from the JSON,
 * while `winning_target` stays as an empty string. With a target of 1,100,000 and the bonus given
 * afterwards, the status is "Pending" at 1,099,999 and "Approved" at 1,100,000.
 */
const createRunningPromotionEntry = (promotion: RunningPromotion) => ({
  given_type: promotion.isGivenFirst ? 0 : 1,
  promo_type: "Deposit",
  total: formatShortAmount(promotion.bonus),
  reached_total: promotion.winning && formatShortAmount(promotion.winning.reached),
  winning_target: promotion.winning ? formatShortAmount(promotion.winning.target) : "",
  winning_multiply_check: promotion.winning ? 1 : 0,
  reached_turnover: formatShortAmount(promotion.reachedTurnover),
  stored_turnover: formatShortAmount(promotion.turnoverTarget),
  promotion_end_at: promotion.endsAt,
  status_name:
    promotion.isGivenFirst || promotion.reachedTurnover >= promotion.turnoverTarget ? "Approved" : "Pending",
});

const welcomeTerms = `<p>We double your first deposit, up to <b>IDR 1,000,000</b>.</p>
<ul><li>The first deposit has to be at least IDR 50,000.</li>
<li>Deposit and bonus have to be played 12 times before a withdrawal.</li>
<li>One bonus for each member, device and bank account.</li></ul>`;

/**
 * Long terms with a wide table, an image and a link. If a page executes the script in them, its
 * text is replaced by the sentence in the script, which makes the mistake visible. The paragraph
 * after the script shows whether the rest of the terms is still displayed.
 */
const createLongTerms = (c: Context) => `<h3>Who can take part?</h3>
<p>Every member who has deposited at least <b>IDR 50,000</b> on a Saturday or Sunday. All times are those of Jakarta.</p>
<table border="1" cellpadding="6"><tr><th>Deposit</th><th>Bonus</th><th>Turnover</th><th>Winnings at most</th><th>Games that count</th></tr>
<tr><td>50,000 to 499,999</td><td>10%</td><td>5&nbsp;times</td><td>2,000,000</td><td>Slots,&nbsp;fish&nbsp;hunter,&nbsp;e-games</td></tr>
<tr><td>500,000 and more</td><td>20%</td><td>8&nbsp;times</td><td>10,000,000</td><td>All&nbsp;but&nbsp;poker&nbsp;and&nbsp;lottery</td></tr></table>
<p><img src="${getImageUrl(c, "promo/how-it-works-1600x400.png")}" alt="How it works"></p>
<ol><li>One bonus for each member, household, device and bank account. Whoever holds several accounts loses the bonus and what was won with it.</li>
<li>Bets that were drawn, cancelled or placed on both sides don't count towards the turnover.</li>
<li>The bonus is calculated from the amount that arrives, without the fees of your bank.</li>
<li>Please choose the promotion in the deposit form, because it can't be added to a deposit later.</li>
<li>Withdrawals are closed until you have reached the turnover, or until you give up the bonus in the live chat.</li>
<li>A bonus expires after 30 days, together with everything that was won with it.</li>
<li>Winnings above the maximum are deducted when you make your first withdrawal after the promotion.</li></ol>
<p>More about it <a href="https://help.example/weekend" target="_blank">on our help pages</a>.</p>
<script>document.body.textContent = "This must never run."</script>
<p>The last line of the terms.</p>`;

/**
 * The default image path comes from the name: each run of characters other than letters, digits
 * and underscores becomes one hyphen, so "Evening races" leads to
 * `promo/evening-races-1000x400.png`. The overrides are spread last and win, even with the value
 * `undefined`, which is how an entry loses its `rowId`.
 */
const createPromotion = (
  number: number,
  name: string,
  filterTypes: string | undefined,
  overrides: object = {},
) => ({
  rowId: number,
  name,
  image: `promo/${name.toLowerCase().replace(/\W+/g, "-")}-1000x400.png`,
  description: `<p><b>${name}</b> is for all members. Ask our support how to take part.</p>`,
  filterTypes,
  no_limit: true,
  ...overrides,
});

/**
 * The order of the array is the order of the banners, and it doesn't follow the numbers. Images
 * stay relative paths until the last step turns them into URLs, so an override has to be a
 * relative path too.
 */
const createPromotions = (c: Context) =>
  [
    createPromotion(101, "Welcome bonus", "Special,Slots,Sports", {
      image: "promo/100--welcome-bonus-1000x400.png",
      description: welcomeTerms,
    }),
    createPromotion(102, "Weekend reload 20%", "Special", { description: createLongTerms(c) }),
    createPromotion(103, "Evening races", "Sports", {
      no_limit: false,
      remaining_years: "0",
      remaining_days: 40,
      remaining_hrs: "5",
    }),
    createPromotion(104, "A free spin for every hundredth spin", "Slot"),
    // Older records have `id` instead of `rowId`.
    createPromotion(106, "Birthday gift", undefined, { rowId: undefined, id: "106" }),
    createPromotion(
      107,
      "Slots and tables: double points for everybody who plays on a Tuesday morning",
      "Slots,Casino",
    ),
    createPromotion(105, "Live tables cashback", "Casino", {
      description: createConditionsFromWord(getImageUrl(c, "promo/cashback-400x100.png")),
    }),
    createPromotion(108, "Friends of friends", "Special", {
      no_limit: false,
      remaining_years: "0",
      remaining_days: 0,
      remaining_hrs: "0",
    }),
  ].map((entry) => ({ ...entry, image: getImageUrl(c, entry.image) }));

export const addPromotionEndpoints = (backOffice: BackOffice) => {
  backOffice.get("/promotion", (c) => {
    // The object for players has the keys "0" to "7". JavaScript lists such keys in ascending
    // order, so both forms keep the same order.
    const banners = createPromotions(c);
    // Players get an object with numbers as keys, guests an array.
    return c.json({
      data: { banners: c.var.session.player ? Object.fromEntries(banners.entries()) : banners },
    });
  });

  // Without a running promotion the spread adds nothing: `promo_event_info` and `myPromo` are then
  // absent, not null.
  backOffice.get(
    "/promo/my-promo",
    requirePlayer((c, { promotion }) =>
      c.json({
        data: {
          tabName: "promo",
          device: "mobile",
          currency: "IDR",
          ...(promotion && {
            promo_event_info: { event_title: promotion.title },
            myPromo: createRunningPromotionEntry(promotion),
          }),
        },
      }),
    ),
  );
};
