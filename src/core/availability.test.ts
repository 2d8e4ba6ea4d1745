import { expect, test } from "vitest";
import { availabilityError } from "./availability";

test.each([
  [200, true],
  [200, "true"],
  [200, { exception: "Error", message: "Server Error" }],
  [200, "<html><h1>Bad Gateway</h1></html>"],
  [503, "No backend"],
  [429, "Too many requests"],
])("an availability check that gets status %i and the response %j returns no error", (status, body) => {
  expect(availabilityError({ status, body }, "UserNameValidationError2")).toBeUndefined();
});

test.each([
  ["Taken", "this text as the error", { message: "Taken" }],
  [false, "the default error", "UserNameValidationError2"],
])("an availability check that gets the response %j returns %s", (body, _, error) => {
  expect(availabilityError({ status: 200, body }, "UserNameValidationError2")).toEqual(error);
});
