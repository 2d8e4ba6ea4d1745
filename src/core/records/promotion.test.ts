import { expect, it, test } from "vitest";
import { readMyPromotion, readPromotions } from "./promotion";

const banners = [
  { rowId: 12, name: "A", no_limit: false, remaining_days: 3 },
  { id: "13", name: "B" },
];

test.each([
  ["a list", banners],
  ["an object", { first: banners[0], second: banners[1] }],
])("`readPromotions` reads promotions that are sent as %s", (_, banners) => {
  expect(readPromotions({ banners })).toMatchObject([
    { id: "12", name: "A", remaining: { days: 3 } },
    { id: "13", name: "B", remaining: undefined },
  ]);
});

test.each([
  [{ given_type: 0, promo_type: "Deposit" }, "Bonus Give Ahead"],
  [{ given_type: "1" }, "Bonus is given after reaching TurnOver requirements"],
  [{ promo_type: "Deposit" }, "Deposit"],
])('the promotion %j is described as "%s"', (myPromo, kind) => {
  expect(readMyPromotion({ myPromo })).toMatchObject({ kind });
});

it("`readMyPromotion` returns `null` without a promotion, and reads winnings only if they are required", () => {
  expect(readMyPromotion([])).toBeNull();
  const won = { winning_multiply_check: 1, reached_total: 1500, winning_target: "20" };
  expect(readMyPromotion({ currency: "IDR", myPromo: won })?.winning).toEqual({
    total: "IDR 1500",
    target: "20",
  });
  expect(readMyPromotion({ myPromo: { ...won, winning_multiply_check: 2 } })?.winning).toBeUndefined();
});
