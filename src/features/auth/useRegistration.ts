import { useState } from "react";
import { useCaptcha } from "~/controls/fields/captcha";
import { useField, useTextField } from "~/controls/fields/useField";
import type { CheckedField } from "~/controls/fields/useSubmission";
import {
  freeAccountNumber,
  freeEmail,
  freeMobileNumber,
  freeUserName,
  knownReferralCode,
} from "~/core/availability";
import {
  emailFault,
  mobileNumberFault,
  newUserNameFault,
  onlyLettersAndDigits,
  onlyMobileNumber,
  termsFault,
  withoutBlanks,
} from "~/core/fieldRules";
import type { RegisterOptions } from "~/core/records/registerOptions";
import { useAccountHolder, useReceivingAccount } from "~/money/useReceivingAccount";
import { useNewPassword } from "~/player/useNewPassword";
import type { NewPlayer } from "./registration";

/** Who the player is. */
const useAccountDetails = ({ emailShown }: RegisterOptions) => {
  const userName = useTextField({ rule: newUserNameFault, tidy: onlyLettersAndDigits, free: freeUserName });
  const email = useTextField({
    rule: (text) => (emailShown ? emailFault(text) : undefined),
    tidy: withoutBlanks,
    free: freeEmail,
  });
  const mobile = useTextField({ rule: mobileNumberFault, tidy: onlyMobileNumber, free: freeMobileNumber });
  const referralCode = useTextField({ rule: () => undefined, free: knownReferralCode });
  return { userName, email, mobile, referralCode };
};

/** Everything that the form asks, whether it stands on one page or on two. */
export const useRegistration = (options: RegisterOptions) => {
  const details = useAccountDetails(options);
  const newPassword = useNewPassword(options.passwordPattern, options.passwordRequirement);
  const holder = useAccountHolder(options);
  const receiving = useReceivingAccount(options, freeAccountNumber);
  const captcha = useCaptcha("form");
  const terms = useField<boolean>(false, { rule: termsFault });
  const [subscribe, setSubscribe] = useState(false);
  const [remember, setRemember] = useState(true);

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
