/*
 * Replaces a forgotten password in steps that have to follow each other: request a code, confirm
 * it, send the new password. `session.recovery` carries the state between them, so the requests
 * have to share a session. The first step stores the account there, the confirmation adds a token,
 * and the last step demands this token. A request by e-mail gets an answer but starts no such
 * recovery.
 */
import { randomUUID } from "node:crypto";
import type { Context } from "hono";
import { shortReply } from "./accountChanges.ts";
import { type Account, plainMobile } from "./accounts.ts";
import { passwordObjection } from "./availability.ts";
import type { BackOffice } from "./backOffice.ts";
import { useCaptcha } from "./captcha.ts";
import { jsonFields } from "./requestBody.ts";
import type { Site } from "./site.ts";

/** A password on its way to being replaced by text message. */
export type Recovery = { account: Account; prefix: string; sent: number; token?: string };

/** What every text message of this site says. */
const messageCode = "123456";

const codeSent = (c: Context, { prefix }: Recovery) =>
  c.json({
    s: "s",
    m: "We have sent you a code.",
    action: "fpw-verify-otp",
    data: { status: true, message: "sent", otp_prefix: prefix },
  });

export const addRecovery = (backOffice: BackOffice, site: Site) => {
  // Finds a player by mobile number. The number goes through `plainMobile` before the comparison
  // with the stored one, and a country other than "62" finds nobody.
  const owner = (mobile: unknown, country: unknown) =>
    country === "62"
      ? site.accounts.find((account) => account.mobile === plainMobile(String(mobile)))
      : undefined;

  backOffice.post("/apply-resetpwd", async (c) => {
    const sent = await jsonFields(c);
    // `in` looks for the key, not for a value: an empty `email` passes, an absent one is an error.
    // Both `email` and `mobile` have to be present, whichever way the player chooses.
    const missing = ["email", "forgotPwCaptchaimg", "comm_type", "mobile", "contact_country"].filter(
      (field) => !(field in sent),
    );
    const errors = Object.fromEntries(
      missing.map((field) => [field, [`The ${field} field must be present.`]]),
    );
    // This also runs if fields are missing. A failed captcha then replaces the message about its
    // missing field.
    if (!useCaptcha(c.var.session, "forgotPassword", sent.forgotPwCaptchaimg))
      errors.forgotPwCaptchaimg = ["The captcha is wrong."];
    if (Object.keys(errors).length > 0) return c.json({ message: "", errors }, 422);

    // Any value other than "mobile" is treated as a request by e-mail.
    if (sent.comm_type !== "mobile") {
      const known = site.accounts.some((account) => account.email === sent.email);
      return shortReply(
        c,
        known ? undefined : "We know no player with this address.",
        "Please look into your e-mail.",
      );
    }
    const account = owner(sent.mobile, sent.contact_country);
    if (!account) return c.json({ s: "f", m: "We know no player with this number." });
    // A new object also discards the token of an earlier attempt. The count begins at 1 for the
    // message that this request stands for.
    const recovery = { account, prefix: "KD4", sent: 1 };
    c.var.session.recovery = recovery;
    return codeSent(c, recovery);
  });

  backOffice.post("/reset-password/resend-sms-otp", async (c) => {
    await jsonFields(c);
    const { recovery } = c.var.session;
    if (!recovery) return c.json({ s: "f", m: "Please begin again." });
    // Counted before the check: two repetitions bring the count to 2 and 3, and the next one
    // brings it to 4 and is refused.
    recovery.sent += 1;
    // The first message and two more.
    if (recovery.sent > 3) return c.json({ s: "f", m: "No more codes today. Please write to us." });
    return codeSent(c, recovery);
  });

  backOffice.post("/fpw-verify-otp", async (c) => {
    const { otp, otp_prefix } = await jsonFields(c);
    const { recovery } = c.var.session;
    if (!recovery || otp_prefix !== recovery.prefix || otp !== messageCode)
      return c.json({ s: "f", m: "This code is wrong." });
    // Each confirmation creates a new token, so the one before it stops working.
    recovery.token = randomUUID();
    return c.json({ s: "s", m: "", resetToken: recovery.token });
  });

  backOffice.post("/reset-password", async (c) => {
    const { mobile, password = "", password_confirm, reset_token } = await jsonFields(c);
    const { recovery } = c.var.session;
    // The token has to exist before it is compared. Otherwise a request without `reset_token`
    // would match a recovery whose code hasn't been confirmed, because both values are undefined.
    if (!recovery?.token || reset_token !== recovery.token)
      return c.json({ s: "f", m: "Your permission to change the password has run out." });
    // A different number is reported before the password is examined. No objection means that the
    // password can be stored.
    const objection =
      plainMobile(String(mobile)) === recovery.account.mobile
        ? passwordObjection(String(password), String(password_confirm))
        : "This is not the number that the code went to.";
    // After an objection the recovery stays, so the player can try again with the same token.
    // After a success it is removed, and the token can't be used twice.
    if (!objection) {
      recovery.account.password = String(password);
      c.var.session.recovery = undefined;
    }
    return shortReply(c, objection, "Your password has been changed. Please log in.");
  });
};
