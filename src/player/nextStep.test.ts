import { expect, test } from "vitest";
import { readAnswer } from "~/core/records/answer";
import { nextStep } from "./nextStep";

const wrong = "Nama pengguna atau Kata Sandi salah!";
const refused = (message: string) => ({ kind: "refused", message });

test.each([
  ["PIN to set", { s: "s", redirectUrl: "/", action: "setup-pin" }, { kind: "pin", mode: "setup-pin" }],
  ["PIN to enter", { s: "s", action: "validate-pin" }, { kind: "pin", mode: "validate-pin" }],
  ["code", { s: "s", redirectUrl: "/", action: "validate-2fa" }, { kind: "code" }],
  ["straight in", { s: "s", m: "", redirectUrl: "/", action: "" }, { kind: "in" }],
  ["an action we don't know", { s: "s", action: "dance" }, { kind: "in" }],
  ["a new password first", { s: "s", data: { forceResetPassword: 1 } }, { kind: "in", passwordChange: true }],
  ["wrong password", { s: "f", m: wrong, redirectUrl: "/" }, refused(wrong)],
  ["refused without a word", { s: "f" }, refused("LoginError")],
  ["unable", { s: "f", m: "Unable to Login.Contact Administrator.." }, refused("LoginError")],
  [
    "wrong password, as frameworks say it",
    { message: "The given data was invalid.", errors: { user_name: [wrong] } },
    refused(wrong),
  ],
  ["server error", { exception: "E", message: "Undefined index: agent" }, refused("LoginError")],
  ["PIN refused", { message: "Too simple" }, refused("Too simple")],
])("%s", (_, body, step) => {
  expect(nextStep({ status: 200, body })).toEqual(step);
});

test("no reply, and one that can't be read", () => {
  expect(nextStep(undefined)).toEqual(refused("LoginError"));
  expect(nextStep({ status: 502, body: "<html>" })).toEqual(refused("LoginError"));
  expect(nextStep({ status: 429, body: undefined })).toEqual(refused("tooManyRequests"));
});

test.each([
  ["/", "pin"],
  ["/setup-pin", "pin"],
  ["/home", "in"],
  [undefined, "in"],
])("a registration that leads to %s", (redirectUrl, kind) => {
  expect(nextStep({ status: 200, body: { s: "s", action: "setup-pin", redirectUrl } }, true).kind).toBe(kind);
});

test.each([
  [{ m: "One", message: "Two" }, "One"],
  [{ m: "", message: "Two", errors: { email: ["Three"] } }, "Two"],
  [{ message: "", errors: { email: ["Three", "Four"] }, error: "Five" }, "Three"],
  [{ errors: {}, error: "Five" }, "Five"],
])("the reason in %j", (body, message) => {
  expect(readAnswer(body).message).toBe(message);
});
