/*
 * Checks the codes that a login may ask for after the password, and lets players change these
 * protections. A pending login in the session lists its remaining steps, and an endpoint responds
 * to it only if its own step comes first. After a correct code, `continueLogin` gets the list
 * without that step: "validate-2fa", "validate-pin" becomes "validate-pin". The settings endpoints
 * need a player who is fully logged in and write to the account directly.
 */
import type { Context } from "hono";
import type { BackOffice, BackOfficeEnv } from "./backOffice.ts";
import { createQrCodeUrl } from "./drawings.ts";
import { continueLogin } from "./login.ts";
import { readFormFields, readJson } from "./requestBody.ts";
import { type NextStep, requirePlayer, sendUnauthorized } from "./sessions.ts";

/** The only code that is accepted from the authenticator app. */
const authenticatorCode = "123456";
/**
 * Only displayed, as text and in the QR code. The checks compare with `authenticatorCode` and
 * derive nothing from this value.
 */
const secret = "JBFHX9CSUMMI2IFV";

/**
 * The form sends each digit in a field of its own, `pincode[0]` to `pincode[5]`. A missing digit
 * makes the result shorter, so it fails the six-digit check in `/setup-pin`.
 */
const readPin = async (c: Context) => {
  const fields = await readFormFields(c);
  return [0, 1, 2, 3, 4, 5].map((index) => fields[`pincode[${index}]`] ?? "").join("");
};

/** Returns the pending login if this is its next step. */
const findPendingLogin = (c: Context<BackOfficeEnv>, step: NextStep) => {
  const { pendingLogin } = c.var.session;
  return pendingLogin?.steps[0] === step ? pendingLogin : undefined;
};

export const addSecondFactorEndpoints = (backOffice: BackOffice) => {
  backOffice.post("/setup-pin", async (c) => {
    const pendingLogin = findPendingLogin(c, "setup-pin");
    // Serves two situations: a login that requires a new PIN, and a logged-in player who changes
    // it. The latter has no remaining steps, hence the empty list below.
    const account = pendingLogin?.account ?? c.var.session.player;
    if (!account) return sendUnauthorized(c);
    const pin = await readPin(c);
    if (!/^\d{6}$/.test(pin)) return c.json({ s: "f", m: "A PIN has six digits." });
    if (pin === "111111") return c.json({ message: "This PIN is too easy to guess." }, 422);
    account.pin = pin;
    account.isPinEnabled = true;
    return continueLogin(c, account, pendingLogin?.steps.slice(1) ?? [], { sp: true });
  });

  backOffice.post("/validate-pin", async (c) => {
    const pendingLogin = findPendingLogin(c, "validate-pin");
    if (!pendingLogin) return sendUnauthorized(c);
    // A wrong PIN leaves the pending login as it is, so the player can try again without the
    // password.
    if ((await readPin(c)) !== pendingLogin.account.pin) return c.json({ s: "f", m: "This PIN is wrong." });
    return continueLogin(c, pendingLogin.account, pendingLogin.steps.slice(1), { sp: true });
  });

  backOffice.post("/validate-2fa", async (c) => {
    const pendingLogin = findPendingLogin(c, "validate-2fa");
    if (!pendingLogin) return sendUnauthorized(c);
    const { pincode } = await readJson(c);
    // The comparison is strict: the JSON string "123456" is accepted, the number 123456 is not.
    if (pincode !== authenticatorCode) return c.json({ s: "f", m: "This code is wrong or has run out." });
    return continueLogin(c, pendingLogin.account, pendingLogin.steps.slice(1));
  });

  backOffice.get(
    "/security",
    requirePlayer(async (c, { userName, twoFactor }) => {
      const qrcode_url = `otpauth://totp/Demo:${userName}?secret=${secret}`;
      const qrcode_img = await createQrCodeUrl(qrcode_url);
      return c.json({ data: { fa2: { secret, qrcode_url, qrcode_img, enabled: twoFactor } } });
    }),
  );

  // Switching off takes the same code as switching on. `as const` keeps each pair a tuple;
  // otherwise `path` would have the type `string | boolean`.
  for (const [path, isEnabled] of [
    ["/enable2FA", true],
    ["/disable2FA", false],
  ] as const)
    backOffice.post(
      path,
      requirePlayer(async (c, player) => {
        const { pincode } = await readJson(c);
        if (pincode !== authenticatorCode)
          return c.json({ message: "This code is wrong or has run out." }, 422);
        player.twoFactor = isEnabled;
        const m = isEnabled ? "Two-factor login is on." : "Two-factor login is off.";
        return c.json({ s: "s", m, data: isEnabled });
      }),
    );

  backOffice.post(
    "/ajaxUpdate2ndPinFlag",
    requirePlayer(async (c, player) => {
      const { is_use_second_pin: wanted } = await readJson(c);
      // Applies in both directions: with locked settings, the PIN can be switched neither off nor
      // on.
      if (player.hasLockedSettings) return c.json({ s: "f", m: "Your account needs its PIN." });
      // Anything but these three values switches the PIN off, even the text "true" or a missing
      // field. The PIN itself stays stored in the account.
      player.isPinEnabled = wanted === true || wanted === 1 || wanted === "1";
      return c.json({ s: "s", m: player.isPinEnabled ? "The PIN is on." : "The PIN is off." });
    }),
  );
};
