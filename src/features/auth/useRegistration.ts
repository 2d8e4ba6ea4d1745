import { useState } from "react";
import { useCaptcha } from "~/controls/fields/captcha";
import { useField, useTextField } from "~/controls/fields/useField";
import type { CheckedField } from "~/controls/fields/useSubmission";
import {
  type AccountKind,
  freeAccountNumber,
  freeEmail,
  freeMobileNumber,
  freeUserName,
  knownReferralCode,
} from "~/core/availability";
import {
  accountHolderFault,
  accountNumberFault,
  bankFault,
  emailFault,
  mobileNumberFault,
  newUserNameFault,
  onlyDigits,
  onlyLettersAndBlanks,
  onlyLettersAndDigits,
  onlyMobileNumber,
  termsFault,
  withoutBlanks,
} from "~/core/fieldRules";
import type { RegisterOptions } from "~/core/records/registerOptions";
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

/** Where his winnings go. */
const useReceivingAccount = ({ banks, wallets, holderPattern, holderRequirement }: RegisterOptions) => {
  const offered = { bank: banks, wallet: wallets };
  const [kind, setKind] = useState<AccountKind>(banks ? "bank" : "wallet");
  const providers = offered[kind] ?? [];
  const holder = useTextField({
    // Keyboards put a blank behind each word.
    rule: (text) => accountHolderFault(text.trim(), holderPattern, holderRequirement),
    tidy: onlyLettersAndBlanks,
  });
  const provider = useField<string | undefined, HTMLButtonElement>(undefined, { rule: bankFault });
  const code = providers.find(({ name }) => name === provider.value)?.code;
  const number = useTextField({
    rule: (text) => accountNumberFault(text, code),
    tidy: onlyDigits,
    free: freeAccountNumber(kind),
  });
  const choose = (chosen: AccountKind) => {
    setKind(chosen);
    provider.clear();
  };
  const kinds = (["bank", "wallet"] as const).filter((one) => offered[one]);
  return { kinds, kind, choose, providers, holder, provider, number };
};

/** Everything that the form asks, whether it stands on one page or on two. */
export const useRegistration = (options: RegisterOptions) => {
  const details = useAccountDetails(options);
  const newPassword = useNewPassword(options.passwordPattern, options.passwordRequirement);
  const receiving = useReceivingAccount(options);
  const captcha = useCaptcha("form");
  const terms = useField<boolean>(false, { rule: termsFault });
  const [subscribe, setSubscribe] = useState(false);
  const [remember, setRemember] = useState(true);

  const { holder, provider, number } = receiving;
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
    account: options.accountNeeded
      ? {
          kind: receiving.kind,
          provider: provider.value ?? "",
          holder: holder.value.trim(),
          number: number.value,
        }
      : undefined,
  };
  return {
    details,
    newPassword,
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
