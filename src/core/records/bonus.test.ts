import { expect, it, test } from "vitest";
import { isSuccess, readBonusHistory, readMyBonus } from "./bonus";

it.each([
  ["Success", true],
  ["SUKSES", true],
  ["Bonus applied successfully", true],
  ["Unsuccessful: no bonus left", false],
  ["Not successful", false],
  ["Bonus tidak sukses", false],
  ["There is no such code", false],
  [undefined, false],
])("%s: success is %s", (message, success) => {
  expect(isSuccess(message)).toBe(success);
});

test.each([
  ["a site that says nothing of it", {}, { mayApply: false }],
  ["no running bonus", { myBonus: { status: 0 } }, { mayApply: true }],
  ["an empty list in its place", { myBonus: { data: [] } }, { mayApply: true }],
  [
    "amounts as texts and fractions",
    { myBonus: { data: { bonus_credit: 1500.5, turnover_target: "1500", winning_multiply_check: 0 } } },
    { mayApply: false, running: { credit: "1500.5", turnoverTarget: "1500" } },
  ],
])("a bonus from %s", (_, data, bonus) => {
  expect(readMyBonus(data)).toEqual(bonus);
});

it("reads an older record of the history", () => {
  const [record] = readBonusHistory([{ event_title: "Welcome", bonus_credit_amount: "1,500.50" }]);
  expect(record).toMatchObject({ event: "Welcome", credit: 1500.5, winningTimes: "0" });
});
