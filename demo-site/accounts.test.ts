// @vitest-environment node
import { describe, expect, it } from "vitest";
import { TestClient } from "./testClient.ts";
import { startTestServer } from "./testServer.ts";

/**
 * Shared by the tests of this file. `server.logIn` returns a client after the password step, while
 * tests that need the steps before a login create a `TestClient` from `server.origin`.
 */
const server = startTestServer();

/**
 * Splits a PIN into one form field per digit: "808080" becomes `pincode[0]` = "8", `pincode[1]` =
 * "0" and so on up to `pincode[5]`.
 */
const createPinFields = (digits: string) =>
  Object.fromEntries([...digits].map((digit, index) => [`pincode[${index}]`, digit]));

/**
 * Asks the server instead of trusting the login's response, because a response with `s: "s"` can
 * still demand a PIN or a code.
 */
const isLoggedIn = async (client: TestClient) => (await client.get("profile")).status === 200;

describe("login", () => {
  // Each row has the user name, the end of the test's title, the expected part of the response,
  // and whether the client is logged in afterwards.
  it.each([
    ["demo", "is logged in", { s: "s", action: "" }, true],
    [
      "newpass",
      "is logged in, and has to change the password",
      { s: "s", action: "", data: { forceResetPassword: true } },
      true,
    ],
    ["pinsetup", "has to set a PIN first", { s: "s", action: "setup-pin" }, false],
    ["pinenter", "has to enter the PIN first", { s: "s", action: "validate-pin" }, false],
    ["twofactor", "has to enter a code first", { s: "s", action: "validate-2fa" }, false],
    ["blocked", "is refused", { s: "f", m: "Akun Anda diblokir." }, false],
    ["broken", "gets a server error", { exception: "ErrorException" }, false],
  ])('with the correct password, the player "%s" %s', async (userName, _, expectedBody, expectedLogin) => {
    const client = new TestClient(server.origin);
    // `toMatchObject` ignores further fields in the response, so a row lists just what matters for
    // its case.
    expect((await client.logIn(userName)).body).toMatchObject(expectedBody);
    expect(await isLoggedIn(client)).toBe(expectedLogin);
  });

  it("after a player has set a PIN, the next login requires this PIN and doesn't accept a new PIN instead", async () => {
    const firstClient = await server.logIn("pinsetup");
    // 111111 is the PIN that the site refuses. `toEqual` also proves that the response has no `s`
    // field, unlike the success below.
    expect((await firstClient.postForm("setup-pin", createPinFields("111111"))).body).toEqual({
      message: expect.any(String),
    });
    expect((await firstClient.postForm("setup-pin", createPinFields("808080"))).body).toMatchObject({
      s: "s",
      sp: true,
    });
    expect(await isLoggedIn(firstClient)).toBe(true);

    // A separate login to the same account, which now has the PIN 808080 from the first client.
    const secondClient = await server.logIn("pinsetup");
    // Setting another PIN doesn't bypass the existing one.
    expect((await secondClient.postForm("setup-pin", createPinFields("222222"))).status).toBe(401);
    // The PIN from the refused setup must not work either, which shows that the attempt above
    // stored nothing.
    expect((await secondClient.postForm("validate-pin", createPinFields("222222"))).body).toMatchObject({
      s: "f",
    });
    expect((await secondClient.postForm("validate-pin", createPinFields("808080"))).body).toMatchObject({
      s: "s",
    });
    expect(await isLoggedIn(secondClient)).toBe(true);
  });

  it("asks for the authenticator's code until the player disables two-factor login", async () => {
    const client = await server.logIn("twofactor");
    expect((await client.postJson("validate-2fa", { pincode: "123456" })).body).toMatchObject({ s: "s" });
    await client.renewToken();
    // The wrong code comes first, so that the correct one then proves that two-factor login was
    // still enabled.
    expect((await client.postJson("disable2FA", { pincode: "000000" })).status).toBe(422);
    expect((await client.postJson("disable2FA", { pincode: "123456" })).status).toBe(200);
    // This login never sends a code, so it succeeds only if the setting has really changed.
    expect(await isLoggedIn(await server.logIn("twofactor"))).toBe(true);
  });
});

it("a player enters required details only once, and can't take another player's user name", async () => {
  const client = await server.logIn("details");
  // Fetches the data anew at each call, so the same function shows the state before and after the
  // change.
  const getCommonData = async () => (await client.get("getCommonViewData")).body;
  // The account keeps all three details in one list, but the response reports the user name in a
  // flag of its own.
  expect(await getCommonData()).toMatchObject({
    force_reset_email_phone: "email,mobile",
    force_reset_username: true,
  });
  const details = { user_name: "renamed1", email: "new@example.com", mobile: "0899000111" };
  // Only the user name is wrong here. The same e-mail and mobile number are accepted in the next
  // request.
  expect(
    (await client.postJson("force-reset-details", { ...details, user_name: "demo" })).body,
  ).toMatchObject({
    s: "f",
  });
  expect((await client.postJson("force-reset-details", details)).body).toMatchObject({ s: "s" });
  expect(await getCommonData()).toMatchObject({ force_reset_email_phone: "", force_reset_username: false });
  // Logging in with the new name shows that the change reached the account and not just the
  // response.
  expect(await isLoggedIn(await server.logIn("renamed1"))).toBe(true);
});

it("registration accepts only the latest captcha and only once, and then requires the player to set a PIN", async () => {
  const client = new TestClient(server.origin);
  await client.renewToken();
  const { data } = (await client.get("register")).body as { data: { register_token: string } };
  // Method "5" stands for a bank, so `bank_name` has to be one of the banks and not an e-wallet.
  const form = {
    user_name: "pinnewbie",
    password: "wendomix73",
    password_confirm: "wendomix73",
    email: "newbie@example.com",
    mobile_no: "81299990000",
    ref_code: "REF001",
    register_token: data.register_token,
    acc_name: "New Bie",
    acc_no: "1234567890",
    bank_name: "Monsoon Bank",
    method: "5",
    isRegHasBank: "true",
    terms: "true",
  };
  // The captchas of this client are "1234", "2345" and "3456", in the order of the requests.
  await client.get("captcha-image-form");
  await client.get("captcha-image-form");
  // "1234" is refused because a second captcha has replaced the first. "2345" is refused because each attempt uses up
  // the current captcha.
  for (const [captcha, s] of [
    ["1234", "f"],
    ["2345", "f"],
  ])
    expect(
      (await client.postForm("submitregister", { ...form, captcha: String(captcha) })).body,
    ).toMatchObject({
      s,
    });
  // A third captcha is needed, because the attempt with "1234" used up the second one.
  await client.get("captcha-image-form");
  expect((await client.postForm("submitregister", { ...form, captcha: "3456" })).body).toMatchObject({
    s: "s",
    action: "setup-pin",
  });
  await client.renewToken();
  await client.postForm("setup-pin", createPinFields("121212"));
  // A registered player starts with an empty wallet, unlike the accounts from `createAccount`,
  // which have 500,000 by default.
  expect((await client.get("getBal")).body).toEqual({ data: "0.00" });
});

it("resets a forgotten password with a code from a text message, and accepts the reset token only once", async () => {
  const client = new TestClient(server.origin);
  await client.renewToken();
  await client.get("captcha-image-forgotpw");
  // This is the number of "demo", the first test player. It is stored as "81200000001", without
  // the leading zero.
  const phone = { mobile: "081200000001", contact_country: "62" };
  const response = await client.postJson("apply-resetpwd", {
    ...{ ...phone, email: "", comm_type: "mobile", forgotPwCaptchaimg: "1234" },
  });
  expect(response.body).toMatchObject({ s: "s", action: "fpw-verify-otp" });
  // Each step needs a value from the step before: the prefix goes into the verification, whose
  // reset token goes into the new password's request.
  const { otp_prefix } = (response.body as { data: { otp_prefix: string } }).data;
  const verification = await client.postJson("fpw-verify-otp", { otp: "123456", otp_prefix, ...phone });
  const newPassword = {
    comm_type: "mobile",
    mobile: phone.mobile,
    password: "wendomix73",
    password_confirm: "wendomix73",
    reset_token: (verification.body as { resetToken: string }).resetToken,
  };
  expect((await client.postJson("reset-password", newPassword)).body).toMatchObject({ s: "s" });
  // The body is the same as before, so the used token is what makes the difference.
  expect((await client.postJson("reset-password", newPassword)).body).toMatchObject({ s: "f" });
  expect(await isLoggedIn(await server.logIn("demo", "wendomix73"))).toBe(true);
  // Without a second argument, `logIn` uses the test players' original password, which must no
  // longer work.
  expect(await isLoggedIn(await server.logIn("demo"))).toBe(false);
});
