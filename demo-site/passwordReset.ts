/*
 * Leads a player from a mobile number to a new password in steps that share one `passwordReset`
 * object in the session. Applying stores the account, the prefix and the message count there, the
 * right code adds a token, and the last step asks for that token before it writes the password and
 * clears the object. The steps therefore depend on this order and on one session, and only
 * resending is optional. The e-mail way ends at the first step and stores nothing.
 */
import { randomUUID } from "node:crypto";
import type { Context } from "hono";
import { respondWithResult } from "./accountChanges.ts";
import { type Account, normalizeMobile } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { consumeCaptcha } from "./captcha.ts";
import { validatePassword } from "./fieldValidation.ts";
import { readJson } from "./requestBody.ts";
import type { Site } from "./site.ts";

/** A password reset by text message. */
export type PasswordReset = { account: Account; prefix: string; messageCount: number; token?: string };

/** Code in all text messages. */
const smsCode = "123456";

const confirmCodeSent = (c: Context, { prefix }: PasswordReset) =>
  c.json({
    s: "s",
    m: "We have sent you a code.",
    action: "fpw-verify-otp",
    data: { status: true, message: "sent", otp_prefix: prefix },
  });

export const addPasswordResetEndpoints = (backOffice: BackOffice, site: Site) => {
  // Both sides must have the same form: the input is normalized here, `account.mobile` is compared
  // as it is stored. The country has to be the string "62", so the number 62 finds nobody.
  const findByMobile = (mobile: unknown, country: unknown) =>
    country === "62"
      ? site.accounts.find((account) => account.mobile === normalizeMobile(String(mobile)))
      : undefined;

  backOffice.post("/apply-resetpwd", async (c) => {
    const fields = await readJson(c);
    // Tests only that the key is there: an empty or null value passes.
    const missing = ["email", "forgotPwCaptchaimg", "comm_type", "mobile", "contact_country"].filter(
      (field) => !(field in fields),
    );
    const errors = Object.fromEntries(
      missing.map((field) => [field, [`The ${field} field must be present.`]]),
    );
    // Runs even if fields are missing, so one 422 reply can carry both kinds of error. A wrong
    // captcha replaces the "must be present" message of the same field.
    if (!consumeCaptcha(c.var.session, "forgotPassword", fields.forgotPwCaptchaimg))
      errors.forgotPwCaptchaimg = ["The captcha is wrong."];
    if (Object.keys(errors).length > 0) return c.json({ message: "", errors }, 422);

    if (fields.comm_type !== "mobile") {
      const isKnown = site.accounts.some((account) => account.email === fields.email);
      return respondWithResult(
        c,
        isKnown ? undefined : "We know no player with this address.",
        "Please look into your e-mail.",
      );
    }
    const account = findByMobile(fields.mobile, fields.contact_country);
    if (!account) return c.json({ s: "f", m: "We know no player with this number." });
    const reset = { account, prefix: "KD4", messageCount: 1 };
    c.var.session.passwordReset = reset;
    return confirmCodeSent(c, reset);
  });

  backOffice.post("/reset-password/resend-sms-otp", async (c) => {
    await readJson(c);
    const { passwordReset } = c.var.session;
    if (!passwordReset) return c.json({ s: "f", m: "Please begin again." });
    // Counted before the test: the first message set 1, two repetitions make 2 and 3, and the next
    // makes 4 and is refused.
    passwordReset.messageCount += 1;
    // The limit is one message and two repetitions.
    if (passwordReset.messageCount > 3)
      return c.json({ s: "f", m: "No more codes today. Please write to us." });
    return confirmCodeSent(c, passwordReset);
  });

  backOffice.post("/fpw-verify-otp", async (c) => {
    const { otp, otp_prefix } = await readJson(c);
    const { passwordReset } = c.var.session;
    if (!passwordReset || otp_prefix !== passwordReset.prefix || otp !== smsCode)
      return c.json({ s: "f", m: "This code is wrong." });
    passwordReset.token = randomUUID();
    return c.json({ s: "s", m: "", resetToken: passwordReset.token });
  });

  backOffice.post("/reset-password", async (c) => {
    const { mobile, password = "", password_confirm, reset_token } = await readJson(c);
    const { passwordReset } = c.var.session;
    // The token has to exist before it is compared. Otherwise a request without `reset_token`
    // would match a reset whose code hasn't been entered yet, as both are undefined.
    if (!passwordReset?.token || reset_token !== passwordReset.token)
      return c.json({ s: "f", m: "Your permission to change the password has run out." });
    const error =
      normalizeMobile(String(mobile)) === passwordReset.account.mobile
        ? validatePassword(String(password), String(password_confirm))
        : "This is not the number that the code went to.";
    if (!error) {
      // Cleared only after success, so the token changes one password, but a player whose input
      // was refused can try again with it.
      passwordReset.account.password = String(password);
      c.var.session.passwordReset = undefined;
    }
    return respondWithResult(c, error, "Your password has been changed. Please log in.");
  });
};
