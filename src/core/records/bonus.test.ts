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
])('the message "%s" means success: %s', (message, success) => {
  expect(isSuccess(message)).toBe(success);
});

test.each([
  ["a response without bonus data", {}, { mayApply: false }],
  ["a response without an active bonus", { myBonus: { status: 0 } }, { mayApply: true }],
  ["a response with an empty list instead of a bonus", { myBonus: { data: [] } }, { mayApply: true }],
  [
    "a response with amounts as strings and numbers",
    { myBonus: { data: { bonus_credit: 1500.5, turnover_target: "1500", winning_multiply_check: 0 } } },
    { mayApply: false, running: { credit: "1500.5", turnoverTarget: "1500" } },
  ],
])("reads the player's bonus from %s", (_, data, bonus) => {
  expect(readMyBonus(data)).toEqual(bonus);
});

it("reads a history record with the older field names", () => {
  const [record] = readBonusHistory([{ event_title: "Welcome", bonus_credit_amount: "1,500.50" }]);
  expect(record).toMatchObject({ event: "Welcome", credit: 1500.5, winningTimes: "0" });
});
