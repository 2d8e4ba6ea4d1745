import { expect, test } from "vitest";
import { readReferralApplication, readReferralProgramme } from "./referral";

const commisions = { slots: { Title: "Slots", ReffLvl1: 0.3, ReffLvl3: "0.1" } };

test.each([
  [1, ["0.3"]],
  ["1", ["0.3"]],
  [3, ["0.3", undefined, "0.1"]],
])("a referral programme with the number of levels %j has the rates %j", (MaxLvl, rates) => {
  expect(readReferralProgramme({ MaxLvl, commisions })?.commissions).toEqual([{ title: "Slots", rates }]);
  expect(readReferralProgramme({ MaxLvl, commisions: Object.values(commisions) })?.commissions).toHaveLength(
    1,
  );
});

test.each([
  [null, "open"],
  [{ status: 1 }, "waiting"],
  [{ status: "6" }, "approved"],
  [{ status: 7, reject_reason: "Blurred" }, "rejected"],
  [{ status: 3 }, "open"],
])("an application with the record %j is %s", (latest_activate_record, state) => {
  expect(readReferralApplication({ latest_activate_record })?.state).toBe(state);
});
