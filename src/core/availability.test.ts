import { expect, test } from "vitest";
import { availabilityError } from "./availability";

test.each([
  [200, true],
  [200, "true"],
  [200, { exception: "Error", message: "Server Error" }],
  [200, "<html><h1>Bad Gateway</h1></html>"],
  [503, "No backend"],
  [429, "Too many requests"],
])("an availability check with status %i and response %j has no error", (status, body) => {
  expect(availabilityError({ status, body }, "UserNameValidationError2")).toBeUndefined();
});

test.each([
  ["Taken", "the response as its error", { message: "Taken" }],
  [false, "the default error", "UserNameValidationError2"],
])("an availability check with the response %j has %s", (body, _, error) => {
  expect(availabilityError({ status: 200, body }, "UserNameValidationError2")).toEqual(error);
});
