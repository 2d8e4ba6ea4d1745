import type { Context } from "hono";
import type { Account } from "./accounts.ts";
import { plainMobile } from "./accounts.ts";
import { emailObjection, mobileObjection, passwordObjection, userNameObjection } from "./availability.ts";
import type { BackOffice } from "./backOffice.ts";
import { jsonFields } from "./requestBody.ts";
import { forPlayer } from "./sessions.ts";
import type { Site } from "./site.ts";

/** "s" or "f" with a sentence: how the back office answers most things that are sent in. */
export const shortReply = (c: Context, objection: string | undefined, done: string) =>
  c.json(objection ? { s: "f", m: objection } : { s: "s", m: done });

/** Changes that the site demands, and those that the player wants himself. */
export const addAccountChanges = (backOffice: BackOffice, site: Site) => {
  backOffice.post(
    "/force-reset-details",
    forPlayer(async (c, player) => {
      const sent = await jsonFields(c);
      const wanted = player.mustGive ?? [];
      const email = String(sent.email ?? "");
      const mobile = String(sent.mobile ?? "");
      const userName = String(sent.user_name ?? "");
      const objection =
        (wanted.includes("userName") && userNameObjection(site, userName)) ||
        (wanted.includes("mobile") && mobileObjection(site, mobile, player)) ||
        (wanted.includes("email") && emailObjection(site, email, player)) ||
        undefined;
      if (!objection) {
        if (wanted.includes("userName")) player.userName = userName;
        if (wanted.includes("mobile")) player.mobile = plainMobile(mobile);
        if (wanted.includes("email")) player.email = email;
        player.mustGive = undefined;
      }
      return shortReply(c, objection, "Your details have been updated.");
    }),
  );

  backOffice.post(
    "/forceResetUserName",
    forPlayer(async (c, player) => {
      const userName = String((await jsonFields(c)).user_name ?? "");
      const objection = userNameObjection(site, userName);
      if (!objection) player.userName = userName;
      return shortReply(c, objection, "Your user name has been changed.");
    }),
  );

  const setPassword = (player: Account, password: string) => {
    player.password = password;
    player.mustChangePassword = false;
  };

  backOffice.post(
    "/forceReset",
    forPlayer(async (c, player) => {
      const { password = "", password_confirmation } = await jsonFields(c);
      const objection =
        password === player.password
          ? "The new password is the old one."
          : passwordObjection(String(password), String(password_confirmation));
      if (!objection) setPassword(player, String(password));
      return shortReply(c, objection, "Your password has been changed.");
    }),
  );

  backOffice.post(
    "/chg-pass",
    forPlayer(async (c, player) => {
      const { currentPwd, newPwd = "", confirmPwd } = await jsonFields(c);
      if (currentPwd !== player.password) return c.json({ message: "Your current password is wrong." }, 422);
      if (newPwd === currentPwd) return c.json({ s: "f", m: "The new password is the old one." });
      const objection = passwordObjection(String(newPwd), String(confirmPwd));
      if (objection) return c.json({ message: objection }, 422);
      setPassword(player, String(newPwd));
      return c.json({ m: "Your password has been changed.", statusCode: 200 });
    }),
  );

  backOffice.post(
    "/ajaxUpdateEmailSubscription",
    forPlayer(async (c, player) => {
      if (player.keepsPin) return shortReply(c, "Your account needs its e-mails.", "");
      player.emailSubscription = Number((await jsonFields(c)).is_email_subscription) === 1;
      return shortReply(c, undefined, player.emailSubscription ? "You will get our news." : "No more news.");
    }),
  );
};
