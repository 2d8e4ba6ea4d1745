/*
 * Registers the POST endpoints through which a player changes user name, e-mail, mobile number,
 * password and e-mail subscription. Each handler runs inside `requirePlayer`, which passes in the
 * player, and then checks the submitted values before assigning them directly to that object.
 * There is no separate save step. Most answers go through `respondWithResult`, while `/chg-pass`
 * builds its own.
 */
import type { Context } from "hono";
import type { Account } from "./accounts.ts";
import { normalizeMobile } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { validateEmail, validateMobile, validatePassword, validateUserName } from "./fieldValidation.ts";
import { readJson } from "./requestBody.ts";
import { requirePlayer } from "./sessions.ts";
import type { Site } from "./site.ts";

/** Responds to a write request. `s` is "s" for success or "f" for failure, `m` is a message for the player. */
export const respondWithResult = (c: Context, error: string | undefined, successMessage: string) =>
  c.json(error ? { s: "f", m: error } : { s: "s", m: successMessage });

/** Changes to account data, either required by the site or requested by the player. */
export const addAccountChangeEndpoints = (backOffice: BackOffice, site: Site) => {
  backOffice.post(
    "/force-reset-details",
    requirePlayer(async (c, player) => {
      const fields = await readJson(c);
      // This list, not the submitted fields, decides what is checked and changed. Without required
      // details it is empty, so the request succeeds and changes nothing.
      const required = player.requiredDetails ?? [];
      const email = String(fields.email ?? "");
      const mobile = String(fields.mobile ?? "");
      const userName = String(fields.user_name ?? "");
      // The first objection wins, in the order user name, mobile number, e-mail. A detail that
      // isn't required yields `false`, and the final `undefined` keeps that `false` out of
      // `respondWithResult`.
      const error =
        (required.includes("userName") && validateUserName(site, userName)) ||
        (required.includes("mobile") && validateMobile(site, mobile, player)) ||
        (required.includes("email") && validateEmail(site, email, player)) ||
        undefined;
      // Assignments start after all checks have passed, so one refused detail leaves the others
      // unchanged and still required.
      if (!error) {
        if (required.includes("userName")) player.userName = userName;
        if (required.includes("mobile")) player.mobile = normalizeMobile(mobile);
        if (required.includes("email")) player.email = email;
        player.requiredDetails = undefined;
      }
      return respondWithResult(c, error, "Your details have been updated.");
    }),
  );

  backOffice.post(
    "/forceResetUserName",
    requirePlayer(async (c, player) => {
      const userName = String((await readJson(c)).user_name ?? "");
      const error = validateUserName(site, userName);
      if (!error) player.userName = userName;
      return respondWithResult(c, error, "Your user name has been changed.");
    }),
  );

  // Shared by the forced and the voluntary change, so either of them ends the obligation to change
  // the password.
  const setPassword = (player: Account, password: string) => {
    player.password = password;
    player.mustChangePassword = false;
  };

  backOffice.post(
    "/forceReset",
    requirePlayer(async (c, player) => {
      // A missing confirmation becomes the text "undefined" below, so it differs from an empty
      // password.
      const { password = "", password_confirmation } = await readJson(c);
      const error =
        password === player.password
          ? "The new password is the old one."
          : validatePassword(String(password), String(password_confirmation));
      if (!error) setPassword(player, String(password));
      return respondWithResult(c, error, "Your password has been changed.");
    }),
  );

  backOffice.post(
    "/chg-pass",
    requirePlayer(async (c, player) => {
      const { currentPwd, newPwd = "", confirmPwd } = await readJson(c);
      // Comes first, so that the next line can compare with `currentPwd` instead of the stored
      // password. Wrong input gets status 422 here, but a reused password gets status 200 with
      // "f".
      if (currentPwd !== player.password) return c.json({ message: "Your current password is wrong." }, 422);
      if (newPwd === currentPwd) return c.json({ s: "f", m: "The new password is the old one." });
      const error = validatePassword(String(newPwd), String(confirmPwd));
      if (error) return c.json({ message: error }, 422);
      setPassword(player, String(newPwd));
      return c.json({ m: "Your password has been changed.", statusCode: 200 });
    }),
  );

  backOffice.post(
    "/ajaxUpdateEmailSubscription",
    requirePlayer(async (c, player) => {
      // Returns before the body is read. The success message is empty because an error is always
      // passed here.
      if (player.hasLockedSettings) return respondWithResult(c, "Your account needs its e-mails.", "");
      // Both 1 and "1" subscribe. A missing field becomes NaN and therefore unsubscribes.
      player.emailSubscription = Number((await readJson(c)).is_email_subscription) === 1;
      return respondWithResult(
        c,
        undefined,
        player.emailSubscription ? "You will get our news." : "No more news.",
      );
    }),
  );
};
