import { useRef, useState } from "react";
import { useCaptcha } from "~/controls/captcha";
import { useField } from "~/controls/useField";
import type { CheckedField } from "~/controls/useSubmission";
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
  accountNumberLengths,
  bankFault,
  emailFault,
  mobileNumberFault,
  newPasswordFault,
  newUserNameFault,
  onlyDigits,
  onlyLettersAndBlanks,
  onlyLettersAndDigits,
  repeatedPasswordFault,
  termsFault,
} from "~/core/fieldRules";
import type { RegisterOptions } from "~/core/records/registerOptions";
import type { NewPlayer } from "./registration";

/** Who the player is. */
const useAccountDetails = ({ emailShown, passwordPattern, passwordRequirement }: RegisterOptions) => {
  const userName = useField("", { rule: newUserNameFault, tidy: onlyLettersAndDigits, free: freeUserName });
  const password = useField("", {
    rule: (text) => newPasswordFault(text, passwordPattern, passwordRequirement),
  });
  const repeated = useField("", { rule: (text) => repeatedPasswordFault(text, password.value) });
  const email = useField("", {
    rule: (text) => (emailShown ? emailFault(text) : undefined),
    free: freeEmail,
  });
  const mobile = useField("", { rule: mobileNumberFault, tidy: onlyDigits, free: freeMobileNumber });
  const referralCode = useField("", { rule: () => undefined, free: knownReferralCode });
  return { userName, password, repeated, email, mobile, referralCode };
};

/** Where his winnings go. */
const useReceivingAccount = ({ banks, wallets, holderPattern, holderRequirement }: RegisterOptions) => {
  const offered = { bank: banks, wallet: wallets };
  const [kind, setKind] = useState<AccountKind>(banks ? "bank" : "wallet");
  const providers = offered[kind] ?? [];
  const holder = useField("", {
    rule: (text) => accountHolderFault(text, holderPattern, holderRequirement),
    tidy: onlyLettersAndBlanks,
  });
  const provider = useField<string | undefined, HTMLButtonElement>(undefined, { rule: bankFault });
  const code = providers.find(({ name }) => name === provider.value)?.code;
  const number = useField("", {
    rule: (text) => accountNumberFault(text, code),
    tidy: onlyDigits,
    free: freeAccountNumber(kind),
  });
  const choose = (chosen: AccountKind) => {
    setKind(chosen);
    provider.clear();
  };
  const kinds = (["bank", "wallet"] as const).filter((one) => offered[one]);
  return { kinds, kind, choose, providers, lengths: accountNumberLengths(code), holder, provider, number };
};

/** Everything that the form asks, whether it stands on one page or on two. */
export const useRegistration = (options: RegisterOptions) => {
  const details = useAccountDetails(options);
  const receiving = useReceivingAccount(options);
  const captcha = useCaptcha("form");
  const captchaRef = useRef<HTMLInputElement>(null);
  const terms = useField<boolean>(false, { rule: termsFault });
  const [subscribe, setSubscribe] = useState(false);
  const [remember, setRemember] = useState(true);

  const { holder, provider, number } = receiving;
  const detailFields: CheckedField[] = Object.values(details);
  const otherFields: CheckedField[] = [
    ...(options.accountNeeded ? [holder, provider, number] : []),
    { findFault: captcha.findFault, inputRef: captchaRef },
    terms,
  ];

  const player: NewPlayer = {
    userName: details.userName.value,
    password: details.password.value,
    email: details.email.value,
    mobile: details.mobile.value,
    referralCode: details.referralCode.value,
    captcha: captcha.text,
    token: options.token,
    account: options.accountNeeded
      ? {
          kind: receiving.kind,
          provider: provider.value ?? "",
          holder: holder.value,
          number: number.value,
        }
      : undefined,
  };
  return {
    details,
    receiving,
    captcha,
    captchaRef,
    terms,
    subscription: { subscribe, setSubscribe },
    remembering: { remember, setRemember },
    detailFields,
    otherFields,
    player,
  };
};

export type Registration = ReturnType<typeof useRegistration>;
