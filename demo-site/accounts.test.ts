// @vitest-environment node
import { describe, expect, it } from "vitest";
import { SiteVisitor } from "./visitor.ts";
import { withSite } from "./withSite.ts";

const running = withSite();

const pin = (digits: string) =>
  Object.fromEntries([...digits].map((digit, place) => [`pincode[${place}]`, digit]));

const isMember = async (visitor: SiteVisitor) => (await visitor.get("profile")).status === 200;

describe("the way in", () => {
  it.each([
    ["demo", { s: "s", action: "" }, true],
    ["newpass", { s: "s", action: "", data: { forceResetPassword: true } }, true],
    ["pinsetup", { s: "s", action: "setup-pin" }, false],
    ["pinenter", { s: "s", action: "validate-pin" }, false],
    ["twofactor", { s: "s", action: "validate-2fa" }, false],
    ["blocked", { s: "f", m: "Akun Anda diblokir." }, false],
    ["broken", { exception: "ErrorException" }, false],
  ])("of %s", async (userName, reply, member) => {
    const visitor = new SiteVisitor(running.address);
    expect((await visitor.logIn(userName)).body).toMatchObject(reply);
    expect(await isMember(visitor)).toBe(member);
  });

  it("asks for a PIN that was set at the login before", async () => {
    const first = await running.loggedIn("pinsetup");
    expect((await first.postForm("setup-pin", pin("111111"))).body).toEqual({ message: expect.any(String) });
    expect((await first.postForm("setup-pin", pin("808080"))).body).toMatchObject({ s: "s", sp: true });
    expect(await isMember(first)).toBe(true);

    const again = await running.loggedIn("pinsetup");
    // Setting another PIN is no way around the old one.
    expect((await again.postForm("setup-pin", pin("222222"))).status).toBe(401);
    expect((await again.postForm("validate-pin", pin("222222"))).body).toMatchObject({ s: "f" });
    expect((await again.postForm("validate-pin", pin("808080"))).body).toMatchObject({ s: "s" });
    expect(await isMember(again)).toBe(true);
  });

  it("takes the authenticator's code until the player switches it off", async () => {
    const visitor = await running.loggedIn("twofactor");
    expect((await visitor.postJson("validate-2fa", { pincode: "123456" })).body).toMatchObject({ s: "s" });
    await visitor.renewToken();
    expect((await visitor.postJson("disable2FA", { pincode: "000000" })).status).toBe(422);
    expect((await visitor.postJson("disable2FA", { pincode: "123456" })).status).toBe(200);
    expect(await isMember(await running.loggedIn("twofactor"))).toBe(true);
  });
});

it("keeps what the site made a player change", async () => {
  const visitor = await running.loggedIn("details");
  const asked = async () => (await visitor.get("getCommonViewData")).body;
  expect(await asked()).toMatchObject({
    force_reset_email_phone: "email,mobile",
    force_reset_username: true,
  });
  const details = { user_name: "renamed1", email: "new@example.com", mobile: "0899000111" };
  expect(
    (await visitor.postJson("force-reset-details", { ...details, user_name: "demo" })).body,
  ).toMatchObject({
    s: "f",
  });
  expect((await visitor.postJson("force-reset-details", details)).body).toMatchObject({ s: "s" });
  expect(await asked()).toMatchObject({ force_reset_email_phone: "", force_reset_username: false });
  expect(await isMember(await running.loggedIn("renamed1"))).toBe(true);
});

it("registers a player, who then sets a PIN", async () => {
  const visitor = new SiteVisitor(running.address);
  await visitor.renewToken();
  const { data } = (await visitor.get("register")).body as { data: { register_token: string } };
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
  await visitor.get("captcha-image-form");
  await visitor.get("captcha-image-form");
  // The first picture was replaced by the second, and a refused form uses that up.
  for (const [captcha, s] of [
    ["1234", "f"],
    ["2345", "f"],
  ])
    expect(
      (await visitor.postForm("submitregister", { ...form, captcha: String(captcha) })).body,
    ).toMatchObject({
      s,
    });
  await visitor.get("captcha-image-form");
  expect((await visitor.postForm("submitregister", { ...form, captcha: "3456" })).body).toMatchObject({
    s: "s",
    action: "setup-pin",
  });
  await visitor.renewToken();
  await visitor.postForm("setup-pin", pin("121212"));
  expect((await visitor.get("getBal")).body).toEqual({ data: "0.00" });
});

it("replaces a forgotten password by text message, once", async () => {
  const visitor = new SiteVisitor(running.address);
  await visitor.renewToken();
  await visitor.get("captcha-image-forgotpw");
  const phone = { mobile: "081200000001", contact_country: "62" };
  const asked = await visitor.postJson("apply-resetpwd", {
    ...{ ...phone, email: "", comm_type: "mobile", forgotPwCaptchaimg: "1234" },
  });
  expect(asked.body).toMatchObject({ s: "s", action: "fpw-verify-otp" });
  const { otp_prefix } = (asked.body as { data: { otp_prefix: string } }).data;
  const checked = await visitor.postJson("fpw-verify-otp", { otp: "123456", otp_prefix, ...phone });
  const change = {
    comm_type: "mobile",
    mobile: phone.mobile,
    password: "wendomix73",
    password_confirm: "wendomix73",
    reset_token: (checked.body as { resetToken: string }).resetToken,
  };
  expect((await visitor.postJson("reset-password", change)).body).toMatchObject({ s: "s" });
  expect((await visitor.postJson("reset-password", change)).body).toMatchObject({ s: "f" });
  expect(await isMember(await running.loggedIn("demo", "wendomix73"))).toBe(true);
  expect(await isMember(await running.loggedIn("demo"))).toBe(false);
});
