import { expect, test } from "vitest";
import { availabilityError } from "./availability";

test.each([
  [200, true, undefined],
  [200, "true", undefined],
  [200, "Taken", { message: "Taken" }],
  [200, false, "UserNameValidationError2"],
  [200, { exception: "Error", message: "Server Error" }, undefined],
  [200, "<html><h1>Bad Gateway</h1></html>", undefined],
  [503, "No backend", undefined],
  [429, "Too many requests", undefined],
])("an availability check with status %i and response %j has the error %j", (status, body, error) => {
  expect(availabilityError({ status, body }, "UserNameValidationError2")).toEqual(error);
});
