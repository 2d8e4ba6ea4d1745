/*
 * Feeds status and body pairs straight into `availabilityError`, so no request is sent, to fix
 * which replies count as a refusal.
 */
import { expect, test } from "vitest";
import { availabilityError } from "./availability";

// With status 200, the plain texts of the last two rows would be taken as refusals, so the status
// has to be checked before the body.
test.each([
  [200, true],
  [200, "true"],
  [200, { exception: "Error", message: "Server Error" }],
  [200, "<html><h1>Bad Gateway</h1></html>"],
  [503, "No backend"],
  [429, "Too many requests"],
])(
  "an availability check returns no error if status %i and the response %j don't say that the name is taken",
  (status, body) => {
    expect(availabilityError({ status, body }, "UserNameValidationError2")).toBeUndefined();
  },
);

test.each([
  ["Taken", "this text", { message: "Taken" }],
  [false, "the default error", "UserNameValidationError2"],
])("if the response to an availability check is %j, the error is %s", (body, _, error) => {
  expect(availabilityError({ status: 200, body }, "UserNameValidationError2")).toEqual(error);
});
