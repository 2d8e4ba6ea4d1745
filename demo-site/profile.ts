/*
 * Answers the question who is logged in with a single record, built from the account on each
 * request. `requirePlayer` hands the player to the handler, which merges the result of
 * `getRequiredDetails` into `data`. Both force-reset fields are therefore present even if nothing
 * has to be entered again, as an empty string and `false`. `getRequiredDetails` also accepts
 * `undefined` and then gives the same two values.
 */
import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { passwordPattern } from "./fieldValidation.ts";
import { formatAmount } from "./money.ts";
import { createActivationRecord } from "./referralApplication.ts";
import { requirePlayer } from "./sessions.ts";

/** Details that the player has to enter again before using the site. */
export const getRequiredDetails = (player: Account | undefined) => ({
  force_reset_email_phone: (player?.requiredDetails ?? [])
    .filter((detail) => detail !== "userName")
    .join(","),
  force_reset_username: player?.requiredDetails?.includes("userName") ?? false,
});

export const addProfileEndpoints = (backOffice: BackOffice) => {
  // `credit_balance` and `wallet_balance` both come from the main wallet, once as it is stored and
  // once as formatted text. `isHas2ndPin` tells whether a PIN exists, `is_2nd_pin_on` whether it
  // is enabled, so the two can differ. `pwd_regex` is text with slashes and a flag around the
  // pattern, because JSON has no regular expressions.
  backOffice.get(
    "/profile",
    requirePlayer((c, player) =>
      c.json({
        data: {
          User: {
            _id: player.id,
            credit_balance: player.wallets.main,
            wallet_balance: formatAmount(player.wallets.main),
            agent_id: player.referralCode,
            fundmode: "wallet",
            type_id: 4,
            email: player.email,
            mobile: player.mobile,
            user_name: player.userName,
            first_name: player.firstName,
            suspend: 0,
            lock: 0,
            status: "1",
            member_level: player.memberLevel,
            isHas2ndPin: player.pin ? "1" : "0",
            is_agree_regulations: true,
            memoPageViewStatus: false,
            unreadMemoCount: player.inbox.unread.length,
            profile_img: "",
            created_at: player.createdAt,
            noti_preference: "all",
            last_login_time: new Date().toISOString(),
            ref_url: `https://demo.example/register?ref=${player.referralCode}`,
            is_email_subscription: player.emailSubscription ? "1" : 0,
          },
          is_activated_referral: player.isReferrer,
          is_2nd_pin_on: player.isPinEnabled,
          latest_activate_record: createActivationRecord(player),
          pwd_regex: `/${passwordPattern}/i`,
          ...getRequiredDetails(player),
        },
      }),
    ),
  );
};
