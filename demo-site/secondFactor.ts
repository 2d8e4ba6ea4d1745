import type { Context } from "hono";
import type { BackOffice, BackOfficeEnv } from "./backOffice.ts";
import { qrCodeUrl } from "./drawings.ts";
import { continueLogin } from "./login.ts";
import { formFields, jsonFields } from "./requestBody.ts";
import { forPlayer, memberOnly, type NextStep } from "./sessions.ts";

/** What the authenticator app shows, at any time. */
const authenticatorCode = "123456";
const secret = "JBSWY3DPEHPK3PXP";

const typedPin = async (c: Context) => {
  const fields = await formFields(c);
  return [0, 1, 2, 3, 4, 5].map((place) => fields[`pincode[${place}]`] ?? "").join("");
};

/** The player who has come as far as this step of his login. */
const waitingFor = (c: Context<BackOfficeEnv>, step: NextStep) => {
  const { waiting } = c.var.session;
  return waiting?.steps[0] === step ? waiting : undefined;
};

export const addSecondFactor = (backOffice: BackOffice) => {
  backOffice.post("/setup-pin", async (c) => {
    const waiting = waitingFor(c, "setup-pin");
    const account = waiting?.account ?? c.var.session.player;
    if (!account) return memberOnly(c);
    const pin = await typedPin(c);
    if (!/^\d{6}$/.test(pin)) return c.json({ s: "f", m: "A PIN has six digits." });
    if (pin === "111111") return c.json({ message: "This PIN is too easy to guess." }, 422);
    account.pin = pin;
    account.secondPin = true;
    return continueLogin(c, account, waiting?.steps.slice(1) ?? [], { sp: true });
  });

  backOffice.post("/validate-pin", async (c) => {
    const waiting = waitingFor(c, "validate-pin");
    if (!waiting) return memberOnly(c);
    if ((await typedPin(c)) !== waiting.account.pin) return c.json({ s: "f", m: "This PIN is wrong." });
    return continueLogin(c, waiting.account, waiting.steps.slice(1), { sp: true });
  });

  backOffice.post("/validate-2fa", async (c) => {
    const waiting = waitingFor(c, "validate-2fa");
    if (!waiting) return memberOnly(c);
    const { pincode } = await jsonFields(c);
    if (pincode !== authenticatorCode) return c.json({ s: "f", m: "This code is wrong or has run out." });
    return continueLogin(c, waiting.account, waiting.steps.slice(1));
  });

  backOffice.get(
    "/security",
    forPlayer(async (c, { userName, twoFactor }) => {
      const qrcode_url = `otpauth://totp/Demo:${userName}?secret=${secret}`;
      const qrcode_img = await qrCodeUrl(qrcode_url);
      return c.json({ data: { fa2: { secret, qrcode_url, qrcode_img, enabled: twoFactor } } });
    }),
  );

  for (const [path, on] of [
    ["/enable2FA", true],
    ["/disable2FA", false],
  ] as const)
    backOffice.post(
      path,
      forPlayer(async (c, player) => {
        const { pincode } = await jsonFields(c);
        if (pincode !== authenticatorCode)
          return c.json({ message: "This code is wrong or has run out." }, 422);
        player.twoFactor = on;
        const m = on ? "Two-factor login is on." : "Two-factor login is off.";
        return c.json({ s: "s", m, data: on });
      }),
    );

  backOffice.post(
    "/ajaxUpdate2ndPinFlag",
    forPlayer(async (c, player) => {
      const { is_use_second_pin: wanted } = await jsonFields(c);
      if (player.keepsPin) return c.json({ s: "f", m: "Your account needs its PIN." });
      player.secondPin = wanted === true || wanted === 1 || wanted === "1";
      return c.json({ s: "s", m: player.secondPin ? "The PIN is on." : "The PIN is off." });
    }),
  );
};
