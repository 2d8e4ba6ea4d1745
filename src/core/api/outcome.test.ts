/*
 * Checks how a response, or a request that failed, becomes an outcome and a message for the
 * player. The tables hand promises that are already settled to `resolveOutcome` and
 * `resolveOutcomeByMessage`, so nothing is sent. Both share the same steps, but the second also
 * treats a text in "message" as a refusal, which is why the same body can have different outcomes
 * in different tables.
 */
import { expect, test } from "vitest";
import { NetworkError, RequestError } from "./errors";
import { byStatus, resolveOutcome, resolveOutcomeByMessage } from "./outcome";

// Status 429 is decided first, then a crash, and only then does `byStatus` get a say. So 503 with
// an empty body is "unknown", because a status from 500 without a message counts as a crash, while
// 404 with the same body is "refused". Status 504 stays "unknown" even with a message.
test.each([
  [500, { exception: "ErrorException", message: "Undefined index" }, "unknown"],
  [500, { message: "Server Error" }, "unknown"],
  [500, { message: "An internal server error occurred." }, "unknown"],
  [500, { error: "Internal Server Error", message: "No message available" }, "unknown"],
  [500, { error: "Internal Server Error", message: "Under maintenance until 6" }, "refused"],
  [500, { message: "Bank server error, please choose another bank" }, "refused"],
  [500, { message: "Saving failed", error: "SQLSTATE[40001]: Deadlock found" }, "unknown"],
  [200, { s: "f", m: "SQLSTATE[40001]: Deadlock found" }, "unknown"],
  [200, { s: "f", errors: ["SQLSTATE[40001]: Deadlock found"] }, "unknown"],
  [200, { s: "s", m: "Done", error: "SQLSTATE[HY000]: No log" }, "accepted"],
  [200, { s: "f", m: "cURL error 28: Operation timed out" }, "unknown"],
  [500, { message: 'Undefined array key "wallet"' }, "unknown"],
  [500, { message: "Undefined bonus code" }, "refused"],
  [503, {}, "unknown"],
  [200, { exception: "ErrorException", message: "Undefined index" }, "unknown"],
  [500, { message: "Banks rest at night" }, "refused"],
  [422, { exception: "ValidationException" }, "refused"],
  [503, { exception: "HttpException", message: "Under maintenance until 6" }, "refused"],
  [404, {}, "refused"],
  [504, { message: "Endpoint request timed out" }, "unknown"],
  [502, { message: "Bad Gateway" }, "unknown"],
  [429, undefined, "unsent"],
  [201, { id: 7 }, "accepted"],
  [200, {}, "accepted"],
  [200, { message: "Thank you" }, "accepted"],
])('with `byStatus`, status %i and the body %j have the outcome "%s"', async (status, body, outcome) => {
  // The default check counts a missing success flag as a refusal, so rows without a flag, such as
  // 201 with an ID, need `byStatus` to be accepted.
  const result = await resolveOutcome(Promise.resolve({ status, body }), { accepts: byStatus });
  expect(result?.outcome).toBe(outcome);
});

const errors = { amount: ["Too much"] };

// All rows run with status 200, which `byStatus` accepts unless the body is read as a failure. The
// rows that contain only errors therefore show that errors count as a refusal even without a flag.
test.each([
  [{ s: "S" }, "accepted"],
  [{ status: "success" }, "accepted"],
  [{ success: true, errors: [] }, "accepted"],
  [{ s: "F" }, "refused"],
  [{ status: "f" }, "refused"],
  [{ status: false }, "refused"],
  [{ success: false }, "refused"],
  [{ errors }, "refused"],
  [{ error: "Too much" }, "refused"],
])('`resolveOutcome` and `resolveOutcomeByMessage` read the body %j as "%s"', async (body, outcome) => {
  const request = Promise.resolve({ status: 200, body });
  expect((await resolveOutcome(request, { accepts: byStatus }))?.outcome).toBe(outcome);
  expect((await resolveOutcomeByMessage(request))?.outcome).toBe(outcome);
});

// A rejected promise stands for a write request that was never sent. The server's message is
// passed on if there is one. Without it, the text is "tooManyRequests" whatever the status, here
// 500.
test.each([
  ["Please check your network connectivity and try again", "there is no connection", new NetworkError()],
  [
    "Under maintenance until 6",
    "the form token can't be loaded during maintenance",
    new RequestError("Under maintenance until 6", 503),
  ],
  [
    "tooManyRequests",
    "the form token can't be loaded for an unknown reason",
    new RequestError(undefined, 500),
  ],
])('`resolveOutcomeByMessage` returns "unsent" and the message %j if %s', async (message, _, failure) => {
  expect(await resolveOutcomeByMessage(Promise.reject(failure))).toMatchObject({
    outcome: "unsent",
    message,
  });
});

// Without a flag or message, the status decides: 403 is "refused", but 200 is "unknown", although
// `byStatus` accepts the same empty body above. A text in "message" takes precedence over "m", so
// "Your bank rests" replaces "Error 12".
test.each([
  [200, {}, "unknown", "We don't know whether this went through"],
  [403, undefined, "refused", "Something went wrong!"],
  [429, undefined, "unsent", "tooManyRequests"],
  [429, { message: "Wait 52 seconds" }, "unsent", "Wait 52 seconds"],
  [
    503,
    { exception: "HttpException", message: "Under maintenance until 6" },
    "refused",
    "Under maintenance until 6",
  ],
  [200, { s: "f", m: "Error 12", message: "Your bank rests" }, "refused", "Your bank rests"],
  [422, { message: "The given data was invalid.", errors: { amount: ["Too low"] } }, "refused", "Too low"],
  [422, { message: "Number taken", error: "SQLSTATE[23000]: Duplicate entry" }, "refused", "Number taken"],
  [422, { message: "SQLSTATE[23000]: Duplicate entry" }, "refused", "Something went wrong!"],
  [500, { message: { code: 12, amount: ["Too low"] } }, "refused", "Too low"],
  [200, { s: "f", m: ["Too low"] }, "refused", "Too low"],
  [500, { m: 12 }, "unknown", "We don't know whether this went through"],
  [200, { message: { id: "WD-12" } }, "unknown", "We don't know whether this went through"],
])(
  'with `resolveOutcomeByMessage`, status %i and the body %j have the outcome "%s" and the message %j',
  async (status, body, outcome, message) => {
    expect(await resolveOutcomeByMessage(Promise.resolve({ status, body }))).toMatchObject({
      outcome,
      message,
    });
  },
);

test("with `resolveOutcomeByMessage`, an accepted request has no message if the response only contains an ID", async () => {
  // An object with an ID isn't a text that refuses the request, so the flag "s" decides. Without
  // the flag, the same message is "unknown" in the table above.
  const body = { s: "s", message: { id: "WD-12" } };
  expect(await resolveOutcomeByMessage(Promise.resolve({ status: 200, body }))).toMatchObject({
    outcome: "accepted",
    message: undefined,
  });
});
