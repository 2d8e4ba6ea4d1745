import { useCaptcha } from "~/controls/fields/captcha";
import { useDraftState, useField, useTextField } from "~/controls/fields/useField";
import type { CheckedField } from "~/controls/fields/useSubmission";
import { freeAccountNumber, freeEmail, knownReferralCode } from "~/core/availability";
import { emailError, removeSpaces, termsError } from "~/core/fieldRules";
import type { RegisterOptions } from "~/core/records/registerOptions";
import { useAccountHolder, useReceivingAccount } from "~/money/useReceivingAccount";
import { useNewPassword } from "~/player/useNewPassword";
import { useNewMobileNumber, useNewUserName } from "./newDetails";
import type { NewPlayer } from "./registration";

const useAccountDetails = ({ emailShown }: RegisterOptions) => {
  const userName = useNewUserName("new user name");
  const email = useTextField({
    rule: (text) => (emailShown ? emailError(text) : undefined),
    sanitize: removeSpaces,
    availability: freeEmail,
    draftKey: "new email",
  });
  const mobile = useNewMobileNumber("new mobile");
  const referralCode = useTextField({
    rule: () => undefined,
    availability: knownReferralCode,
    draftKey: "referral code",
  });
  return { userName, email, mobile, referralCode };
};

/** Form fields, kept as drafts because the terms open on another page. Passwords and captcha aren't kept. */
export const useRegistration = (options: RegisterOptions) => {
  const details = useAccountDetails(options);
  const newPassword = useNewPassword(options.passwordPattern, options.passwordPatternDescription);
  const holder = useAccountHolder(options, "", "new holder");
  const receiving = useReceivingAccount(options, freeAccountNumber, "new account");
  const captcha = useCaptcha("form");
  const terms = useField<boolean>(false, { rule: termsError, draftKey: "terms" });
  const [subscribe, setSubscribe] = useDraftState(false, "subscribe");
  const [remember, setRemember] = useDraftState(true, "remember");

  const { provider, number } = receiving;
  const { userName, ...contact } = details;
  const { password, repeated } = newPassword;
  const detailFields: CheckedField[] = [userName, password, repeated, ...Object.values(contact)];
  const otherFields: CheckedField[] = [
    ...(options.accountNeeded ? [holder, provider, number] : []),
    captcha,
    terms,
  ];

  const player: NewPlayer = {
    userName: userName.value,
    password: password.value,
    email: contact.email.value,
    mobile: contact.mobile.value,
    referralCode: contact.referralCode.value,
    captcha: captcha.text,
    token: options.token,
    account: options.accountNeeded ? { ...receiving.entered, holder: holder.value.trim() } : undefined,
  };
  return {
    details,
    newPassword,
    holder,
    receiving,
    captcha,
    terms,
    subscription: { subscribe, setSubscribe },
    remembering: { remember, setRemember },
    detailFields,
    otherFields,
    player,
  };
};

export type Registration = ReturnType<typeof useRegistration>;
