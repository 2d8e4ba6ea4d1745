/*
 * Checks which outcome `unlessCrashed(byStatus)` leads to. A crash stays unknown even with status
 * 200, a status of 500 with a real explanation is a refusal, and 4xx is refused even with an
 * exception.
 */
import { expect, test } from "vitest";
import { answerTo, byStatus, unlessCrashed } from "./answerTo";

test.each([
  [500, { exception: "ErrorException", message: "Undefined index" }, "unknown"],
  [500, { message: "Server Error" }, "unknown"],
  [503, {}, "unknown"],
  [200, { exception: "ErrorException", message: "Undefined index" }, "unknown"],
  [500, { message: "Banks rest at night" }, "refused"],
  [422, { exception: "ValidationException" }, "refused"],
  [404, {}, "refused"],
  [200, {}, "accepted"],
])("status %i with %j: %s", async (status, body, outcome) => {
  const answer = await answerTo(Promise.resolve({ status, body }), { accepts: unlessCrashed(byStatus) });
  expect(answer?.outcome).toBe(outcome);
});
