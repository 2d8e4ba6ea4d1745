import { expect, test } from "vitest";
import { readResult } from "~/core/records/apiResult";
import { readNextStep } from "./nextStep";

const wrong = "Nama pengguna atau Kata Sandi salah!";
const refused = (message: string) => ({ kind: "refused", message });

test.each([
  [
    "a new PIN is required",
    { s: "s", redirectUrl: "/", action: "setup-pin" },
    { kind: "pin", mode: "setup-pin" },
  ],
  ["the PIN is required", { s: "s", action: "validate-pin" }, { kind: "pin", mode: "validate-pin" }],
  ["a code is required", { s: "s", redirectUrl: "/", action: "validate-2fa" }, { kind: "code" }],
  ["the player is logged in", { s: "s", m: "", redirectUrl: "/", action: "" }, { kind: "loggedIn" }],
  ["the action is unknown", { s: "s", action: "dance" }, { kind: "loggedIn" }],
  [
    "a new password is required",
    { s: "s", data: { forceResetPassword: 1 } },
    { kind: "loggedIn", passwordChange: true },
  ],
  ["the password is wrong", { s: "f", m: wrong, redirectUrl: "/" }, refused(wrong)],
  ["the login is refused without a message", { s: "f" }, refused("LoginError")],
  [
    "the login is refused with the generic message",
    { s: "f", m: "Unable to Login.Contact Administrator.." },
    refused("LoginError"),
  ],
  [
    "the password is wrong, in a framework's format",
    { message: "The given data was invalid.", errors: { user_name: [wrong] } },
    refused(wrong),
  ],
  ["the server has crashed", { exception: "E", message: "Undefined index: agent" }, refused("LoginError")],
  ["the PIN is refused", { message: "Too simple" }, refused("Too simple")],
])("returns $2 if %s", (_, body, step) => {
  expect(readNextStep({ status: 200, body })).toEqual(step);
});

test("returns a general error if the response is missing or can't be read", () => {
  expect(readNextStep(undefined)).toEqual(refused("LoginError"));
  expect(readNextStep({ status: 502, body: "<html>" })).toEqual(refused("LoginError"));
  expect(readNextStep({ status: 429, body: undefined })).toEqual(refused("tooManyRequests"));
});

test.each([
  ["/", "pin"],
  ["/setup-pin", "pin"],
  ["/home", "loggedIn"],
  [undefined, "loggedIn"],
])("after a registration with the redirect URL %s, the next step is %s", (redirectUrl, kind) => {
  expect(readNextStep({ status: 200, body: { s: "s", action: "setup-pin", redirectUrl } }, true).kind).toBe(
    kind,
  );
});

test.each([
  [{ m: "One", message: "Two" }, "One"],
  [{ m: "", message: "Two", errors: { email: ["Three"] } }, "Two"],
  [{ message: "", errors: { email: ["Three", "Four"] }, error: "Five" }, "Three"],
  [{ errors: {}, error: "Five" }, "Five"],
])("reads the error message from %j: %s", (body, message) => {
  expect(readResult(body).message).toBe(message);
});
