import { flag, integer, object, text } from "./read";

export type Profile = {
  userName: string;
  firstName?: string;
  email?: string;
  mobile?: string;
  /** The player's own referral code. */
  referralCode?: string;
  memberLevel?: string;
  emailSubscription: boolean;
  /** The player may refer new members, because the site has activated this or has approved their application. */
  referrer: boolean;
  secondPin: boolean;
  passwordPattern?: string;
};

export const readProfile = (value: unknown): Profile | undefined => {
  const data = object(value);
  const user = object(data?.User);
  const userName = text(user?.user_name);
  if (!data || !user || !userName) return undefined;
  return {
    userName,
    firstName: text(user.first_name),
    email: text(user.email),
    mobile: text(user.mobile),
    referralCode: text(user.agent_id),
    memberLevel: text(user.member_level),
    emailSubscription: flag(user.is_email_subscription, false),
    referrer:
      flag(data.is_activated_referral, false) || integer(object(data.latest_activate_record)?.status) === 6,
    secondPin: flag(data.is_2nd_pin_on, false),
    passwordPattern: text(data.pwd_regex),
  };
};
