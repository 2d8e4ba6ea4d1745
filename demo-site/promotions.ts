import type { Context } from "hono";
import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { conditionsFromWord } from "./pastedTexts.ts";
import { pictureAddress } from "./pictures.ts";
import { forPlayer } from "./sessions.ts";
import { shortAmountText } from "./shortAmountText.ts";

/** What a deposit with a promotion starts. */
export type RunningPromotion = {
  title: string;
  /** Before or after the turnover is reached. */
  givenAhead: boolean;
  bonus: number;
  /** To be played for. */
  turnover: number;
  reached: number;
  /** To be won with it. */
  winning?: { target: number; reached: number };
  endsAt: string;
};

export const promotionAtStart: RunningPromotion = {
  title: "Weekend reload 20%",
  givenAhead: true,
  bonus: 100_000,
  turnover: 3_000_000,
  reached: 1_250_000,
  winning: { target: 500_000, reached: -75_000 },
  endsAt: "2027-01-31 23:59:59",
};

/** A tenth on top, once everything has been played for five times. */
export const startPromotion = (player: Account, title: string, deposit: number) => {
  const bonus = deposit / 10;
  const month = new Date(Date.now() + 30 * 24 * 60 * 60 * 1000).toISOString().slice(0, 10);
  player.promotion = {
    title,
    givenAhead: false,
    bonus,
    turnover: (deposit + bonus) * 5,
    reached: 0,
    endsAt: `${month} 23:59:59`,
  };
};

const runningPromotion = (promotion: RunningPromotion) => ({
  given_type: promotion.givenAhead ? 0 : 1,
  promo_type: "Deposit",
  total: shortAmountText(promotion.bonus),
  reached_total: promotion.winning && shortAmountText(promotion.winning.reached),
  winning_target: promotion.winning ? shortAmountText(promotion.winning.target) : "",
  winning_multiply_check: promotion.winning ? 1 : 0,
  reached_turnover: shortAmountText(promotion.reached),
  stored_turnover: shortAmountText(promotion.turnover),
  promotion_end_at: promotion.endsAt,
  status_name: promotion.givenAhead || promotion.reached >= promotion.turnover ? "Approved" : "Pending",
});

const fullTerms = (c: Context) => `<h3>Who can take part?</h3>
<p>Every member who has deposited at least <b>IDR 50,000</b> on a Saturday or Sunday. All times are those of Jakarta.</p>
<table border="1" cellpadding="6"><tr><th>Deposit</th><th>Bonus</th><th>Turnover</th><th>Winnings at most</th><th>Games that count</th></tr>
<tr><td>50,000 to 499,999</td><td>10%</td><td>5&nbsp;times</td><td>2,000,000</td><td>Slots,&nbsp;fish&nbsp;hunter,&nbsp;e-games</td></tr>
<tr><td>500,000 and more</td><td>20%</td><td>8&nbsp;times</td><td>10,000,000</td><td>All&nbsp;but&nbsp;poker&nbsp;and&nbsp;lottery</td></tr></table>
<p><img src="${pictureAddress(c, "promo/how-it-works-1600x400.png")}" alt="How it works"></p>
<ol>${"<li>One bonus for each member, household, device and bank account. Whoever holds several accounts loses the bonus and what was won with it.</li><li>Bets that were drawn, cancelled or placed on both sides don't count towards the turnover.</li>".repeat(6)}</ol>
<p>More about it <a href="https://help.example/weekend" target="_blank">on our help pages</a>.</p>
<script>document.body.textContent = "This must never run."</script>
<p>The last line of the terms.</p>`;

const promotion = (number: number, name: string, filterTypes: string | undefined, more: object = {}) => ({
  rowId: number,
  name,
  image: `promo/${name.toLowerCase().replace(/\W+/g, "-")}-1000x400.png`,
  description: `<p><b>${name}</b> is for all members. Ask our support how to take part.</p>`,
  filterTypes,
  no_limit: true,
  ...more,
});

const promotions = (c: Context) =>
  [
    promotion(101, "Welcome bonus", "Special,Slots,Sports", {
      image: "promo/100--welcome-bonus-1000x400.png",
    }),
    promotion(102, "Weekend reload 20%", "Special", { description: fullTerms(c) }),
    promotion(103, "Evening races", "Sports", {
      no_limit: false,
      remaining_years: "0",
      remaining_days: 40,
      remaining_hrs: "5",
    }),
    promotion(104, "A free spin for every hundredth spin", "Slot"),
    // An older record: it has another name for its number.
    promotion(106, "Birthday gift", undefined, { rowId: undefined, id: "106" }),
    promotion(
      107,
      "Slots and tables: double points for everybody who plays on a Tuesday morning",
      "Slots,Casino",
    ),
    promotion(105, "Live tables cashback", "Casino", {
      description: conditionsFromWord(pictureAddress(c, "promo/cashback-400x100.png")),
    }),
    promotion(108, "Friends of friends", "Special", {
      image: "promo/missing.png",
      description: null,
      no_limit: false,
      remaining_years: "0",
      remaining_days: 0,
      remaining_hrs: "0",
    }),
  ].map((entry) => ({ ...entry, image: pictureAddress(c, entry.image) }));

export const addPromotions = (backOffice: BackOffice) => {
  backOffice.get("/promotion", (c) => {
    const banners = promotions(c);
    // Players get them by number.
    return c.json({
      data: { banners: c.var.session.player ? Object.fromEntries(banners.entries()) : banners },
    });
  });

  backOffice.get(
    "/promo/my-promo",
    forPlayer((c, { promotion }) =>
      c.json({
        data: {
          tabName: "promo",
          device: "mobile",
          currency: "IDR",
          ...(promotion && {
            promo_event_info: { event_title: promotion.title },
            myPromo: runningPromotion(promotion),
          }),
        },
      }),
    ),
  );
};
