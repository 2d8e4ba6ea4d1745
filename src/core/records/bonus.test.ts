import { expect, it, test } from "vitest";
import { isSuccessMessage, readBonusHistory, readMyBonus } from "./bonus";

it.each(["Success", "SUKSES", "Bonus applied successfully"])("the message %j means success", (message) => {
  expect(isSuccessMessage(message)).toBe(true);
});

it.each([
  "Unsuccessful: no bonus left",
  "Not successful",
  "Bonus tidak sukses",
  "There is no such code",
  undefined,
])("the message %j doesn't mean success", (message) => {
  expect(isSuccessMessage(message)).toBe(false);
});

test.each([
  ["no bonus data", "may not apply for a bonus", {}, { mayApply: false }],
  ["no active bonus", "may apply for a bonus", { myBonus: { status: 0 } }, { mayApply: true }],
  [
    "an empty list instead of a bonus",
    "may apply for a bonus",
    { myBonus: { data: [] } },
    { mayApply: true },
  ],
  [
    "an active bonus",
    "may not apply for another, and sees its amounts as they were sent",
    { myBonus: { data: { bonus_credit: 1500.5, turnover_target: "1500", winning_multiply_check: 0 } } },
    { mayApply: false, running: { credit: "1500.5", turnoverTarget: "1500" } },
  ],
])("if the response contains %s, the player %s", (_, _result, data, bonus) => {
  expect(readMyBonus(data)).toEqual(bonus);
});

it("the bonus history may use the older field names", () => {
  const [record] = readBonusHistory([{ event_title: "Welcome", bonus_credit_amount: "1,500.50" }]);
  expect(record).toMatchObject({ event: "Welcome", credit: 1500.5, winningTimes: "0" });
});
