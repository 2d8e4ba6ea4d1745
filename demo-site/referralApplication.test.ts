// @vitest-environment node
import { expect, it } from "vitest";
import { startTestServer } from "./testServer.ts";

/**
 * The tests reach into the running site through `server.site`, as well as over HTTP.
 */
const server = startTestServer();

it("a referral application needs a PNG, can only be sent once, and makes the player a referrer after its approval", async () => {
  const client = await server.logIn("newpass");
  const contact = { is_activate_referral: 1, email: "newpass@example.com" };
  const { data } = (await client.postJson("getOTP", contact)).body as { data: { otp_prefix: string } };
  // `data` carries the prefix from the first response, because `verifyOTP` compares the contact,
  // the prefix and the code with what `getOTP` stored in the session.
  const checked = await client.postJson("verifyOTP", { ...contact, ...data, otp: "123456", name: "A B" });
  const { success_code } = (checked.body as { data: { success_code: string } }).data;
  const [bankAccount] =
    server.site.accounts.find(({ userName }) => userName === "newpass")?.receivingAccounts ?? [];
  // `bank_name` takes the ID of one of the player's receiving accounts, not the name of a bank.
  const form = {
    ...{ type: "email", email: contact.email, otp_success_code: success_code, method: "5" },
    ...{ bank_name: bankAccount?.id ?? "", name: "A B", terms: "on" },
  };
  // Latin-1 turns each character into one byte. In UTF-8, `\x89` would become two bytes, and the
  // PNG signature wouldn't match.
  const createPicture = (bytes: string) => new Blob([Buffer.from(bytes, "latin1")], { type: "image/png" });
  const submit = (bytes: string) =>
    client.postForm("submit_activation_referral", { ...form, user_identification: createPicture(bytes) });
  // A refused picture doesn't use up the success code, so the second submission can send it again.
  // The third fails because the application is pending by then.
  expect((await submit("\xff\xd8\xff")).body).toMatchObject({ status: "failed" });
  expect((await submit("\x89PNG\r\n\x1a\n")).body).toMatchObject({ status: "success" });
  expect((await submit("\x89PNG\r\n\x1a\n")).body).toMatchObject({ status: "failed" });

  const loadProfile = async () =>
    ((await client.get("profile")).body as { data: { latest_activate_record: unknown } }).data;
  expect(await loadProfile()).toMatchObject({
    is_activated_referral: false,
    latest_activate_record: { status: 1 },
  });
  await fetch(`${server.origin}/site/demo?referral=approve`);
  expect(await loadProfile()).toMatchObject({
    is_activated_referral: true,
    latest_activate_record: { status: 6 },
  });
});
