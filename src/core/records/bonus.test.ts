import { expect, it, test } from "vitest";
import { isSuccessMessage, readBonusHistory, readMyBonus } from "./bonus";

it.each(["Success", "SUKSES", "Bonus applied successfully"])("the message %j means success", (message) => {
  expect(isSuccessMessage(message)).toBe(true);
});

it.each(["Unsuccessful: no bonus left", "Not successful", "Bonus tidak sukses", "There is no such code"])(
  "the message %j doesn't mean success",
  (message) => {
    expect(isSuccessMessage(message)).toBe(false);
  },
);

it("a missing message doesn't mean success", () => {
  expect(isSuccessMessage(undefined)).toBe(false);
});

test.each([
  ["no bonus data", "can't apply for a bonus", {}, { mayApply: false }],
  ["no active bonus", "can apply for a bonus", { myBonus: { status: 0 } }, { mayApply: true }],
  [
    "an empty list instead of a bonus",
    "can apply for a bonus",
    { myBonus: { data: [] } },
    { mayApply: true },
  ],
  [
    "an active bonus",
    "can't apply for another, and sees its amounts without rounding",
    { myBonus: { data: { bonus_credit: 1500.5, turnover_target: "1500", winning_multiply_check: 0 } } },
    { mayApply: false, running: { credit: "1500.5", turnoverTarget: "1500" } },
  ],
])("if the response contains %s, the player %s", (_, _result, data, bonus) => {
  expect(readMyBonus(data)).toEqual(bonus);
});

it("`readBonusHistory` also reads records with the older field names", () => {
  const [record] = readBonusHistory([{ event_title: "Welcome", bonus_credit_amount: "1,500.50" }]);
  expect(record).toMatchObject({ event: "Welcome", credit: 1500.5, winningTimes: "0" });
});
