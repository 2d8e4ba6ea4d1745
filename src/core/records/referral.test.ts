import { expect, test } from "vitest";
import { readReferralApplication, readReferralProgramme } from "./referral";

const commisions = { slots: { Title: "Slots", ReffLvl1: 0.3, ReffLvl3: "0.1" } };

test.each([
  [1, "level 1", ["0.3"]],
  ["1", "level 1", ["0.3"]],
  [3, "levels 1 to 3", ["0.3", undefined, "0.1"]],
])('with "MaxLvl" %j, the referral programme has commission rates for %s', (MaxLvl, _, rates) => {
  expect(readReferralProgramme({ MaxLvl, commisions })?.commissions).toEqual([{ title: "Slots", rates }]);
  expect(readReferralProgramme({ MaxLvl, commisions: Object.values(commisions) })?.commissions).toHaveLength(
    1,
  );
});

test.each([
  [{ status: 1 }, "waiting"],
  [{ status: "6" }, "approved"],
  [{ status: 7, reject_reason: "Blurred" }, "rejected"],
  [{ status: 3 }, "open"],
])('the referral application with the record %j has the state "%s"', (latest_activate_record, state) => {
  expect(readReferralApplication({ latest_activate_record })?.state).toBe(state);
});

test('the referral application of a player without a record has the state "open"', () => {
  expect(readReferralApplication({ latest_activate_record: null })?.state).toBe("open");
});
