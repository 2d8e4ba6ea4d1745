// @vitest-environment node
import { expect, it } from "vitest";
import { withSite } from "./withSite.ts";

const running = withSite();

it("takes an application once the contact is proven, and lets the site decide", async () => {
  const visitor = await running.loggedIn("newpass");
  const contact = { is_activate_referral: 1, email: "newpass@example.com" };
  const { data } = (await visitor.postJson("getOTP", contact)).body as { data: { otp_prefix: string } };
  const checked = await visitor.postJson("verifyOTP", { ...contact, ...data, otp: "123456", name: "A B" });
  const { success_code } = (checked.body as { data: { success_code: string } }).data;
  const [own] = running.site.accounts.find(({ userName }) => userName === "newpass")?.receivingAccounts ?? [];
  const form = {
    ...{ type: "email", email: contact.email, otp_success_code: success_code, method: "5" },
    ...{ bank_name: own?.id ?? "", name: "A B", terms: "on" },
  };
  const picture = (bytes: string) => new Blob([Buffer.from(bytes, "latin1")], { type: "image/png" });
  const submit = (bytes: string) =>
    visitor.postForm("submit_activation_referral", { ...form, user_identification: picture(bytes) });
  expect((await submit("\xff\xd8\xff")).body).toMatchObject({ status: "failed" });
  expect((await submit("\x89PNG\r\n\x1a\n")).body).toMatchObject({ status: "success" });
  expect((await submit("\x89PNG\r\n\x1a\n")).body).toMatchObject({ status: "failed" });

  const record = async () =>
    ((await visitor.get("profile")).body as { data: { latest_activate_record: unknown } }).data;
  expect(await record()).toMatchObject({
    is_activated_referral: false,
    latest_activate_record: { status: 1 },
  });
  await fetch(`${running.address}/site/demo?referral=approve`);
  expect(await record()).toMatchObject({
    is_activated_referral: true,
    latest_activate_record: { status: 6 },
  });
});
