import type { Account } from "./accounts.ts";
import { passwordPattern } from "./availability.ts";
import type { BackOffice } from "./backOffice.ts";
import { amountText } from "./money.ts";
import { activationRecord } from "./referralApplication.ts";
import { forPlayer } from "./sessions.ts";

/** What the player must give anew before he may go on. */
export const demands = (player: Account | undefined) => ({
  force_reset_email_phone: (player?.mustGive ?? []).filter((detail) => detail !== "userName").join(","),
  force_reset_username: player?.mustGive?.includes("userName") ?? false,
});

export const addProfile = (backOffice: BackOffice) => {
  backOffice.get(
    "/profile",
    forPlayer((c, player) =>
      c.json({
        data: {
          User: {
            _id: player.id,
            credit_balance: player.wallets.main,
            wallet_balance: amountText(player.wallets.main),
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
          is_activated_referral: player.referrer,
          is_2nd_pin_on: player.secondPin,
          latest_activate_record: activationRecord(player),
          pwd_regex: `/${passwordPattern}/i`,
          ...demands(player),
        },
      }),
    ),
  );
};
