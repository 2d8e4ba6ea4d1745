import { useState } from "react";
import { useField } from "~/controls/fields/useField";
import { useSingleTask } from "~/controls/useSingleTask";
import type { Outcome } from "~/core/api/outcome";
import { mobileNumberError, nationalNumber, removeSpaces } from "~/core/fieldRules";
import type { Country } from "~/core/records/commonViewData";
import type { Profile } from "~/core/records/profile";
import { text } from "~/core/records/read";
import type { TextKey } from "~/core/texts/texts";
import { type Contact, checkCode, sendCode, type VerifiedContact } from "./referralApplication";

const minCodeLength = 4;

/** Outcome of the last request for a code, or of the last verification. */
type Status = { success: boolean; message: string; expectsCode?: boolean };

/** `expectsCodeAfter` is the outcome after which the player has to enter a code. */
const toStatus = (
  { outcome, message = "Success" }: Outcome,
  expectsCodeAfter: Outcome["outcome"],
): Status => ({
  success: outcome === "accepted",
  message,
  expectsCode: outcome === expectsCodeAfter,
});

/**
 * Keeps a button busy during a double tap. A second request would send a new code, or verify a code that has already
 * been used.
 */
const waitForDoubleTap = () => new Promise((resolve) => setTimeout(resolve, 500));

/** Verifies an e-mail address or a mobile number with a code. Each change of the contact requires a new code. */
export const useContactCheck = (countries: Country[], profile: Profile | undefined) => {
  const [type, setType] = useState<Contact["type"]>(countries.length > 0 ? "mobile" : "email");
  const [country, setCountry] = useState(countries[0]?.code ?? "");
  const email = useField(profile?.email ?? "", {
    // Only the back office validates the address, because the address from the profile may be masked.
    rule: (typed): TextKey | undefined => (typed ? undefined : "EmailValidationError"),
    sanitize: removeSpaces,
  });
  const dialCode = countries.find(({ code }) => code === country)?.phone ?? "";
  const mobile = useField(profile?.mobile ?? "", {
    rule: mobileNumberError,
    sanitize: (typed) => nationalNumber(typed, dialCode),
  });
  const verified = useField<VerifiedContact | undefined>(undefined, {
    rule: (found): TextKey | undefined => (found ? undefined : "Verification process must be done"),
  });
  const [prefix, setPrefix] = useState<string>();
  const [code, setCode] = useState("");
  const [status, setStatus] = useState<Status>();
  const [sending, send] = useSingleTask();
  const [checking, check] = useSingleTask();

  /** Called when the contact changes, because the new contact isn't verified yet. */
  const resetCheck = () => {
    verified.clear();
    setPrefix(undefined);
    setCode("");
    setStatus(undefined);
  };
  const withReset =
    <T>(change: (value: T) => void) =>
    (value: T) => {
      change(value);
      resetCheck();
    };

  const getContact = (): Contact =>
    type === "email" ? { type, email: email.value } : { type, mobile: mobile.value, country: dialCode };

  const field = type === "email" ? email : mobile;
  const requestCode = async () => {
    if (await field.validate()) return field.inputRef.current?.focus();
    return send(async () => {
      const result = await sendCode(getContact());
      if (!result) return;
      setStatus(toStatus(result, "accepted"));
      if (result.outcome !== "accepted") return;
      verified.clear();
      setCode("");
      setPrefix(text(result.data.otp_prefix));
      await waitForDoubleTap();
    });
  };

  const verify = (name: string) => {
    if (code.length < minCodeLength) return setStatus({ success: false, message: "OTP code not verified" });
    return check(async () => {
      const checkedContact = getContact();
      const result = await checkCode(checkedContact, prefix, code, name);
      if (!result) return;
      setStatus(toStatus(result, "refused"));
      const successCode = result.outcome === "accepted" && text(result.data.success_code);
      if (successCode) verified.props.onChange({ contact: checkedContact, successCode });
      else verified.clear();
      await waitForDoubleTap();
    });
  };

  return {
    methods: countries.length > 0 ? (["mobile", "email"] as const) : (["email"] as const),
    type,
    setType: withReset(setType),
    country,
    setCountry: withReset(setCountry),
    email: { ...email.props, onChange: withReset(email.props.onChange) },
    mobile: { ...mobile.props, onChange: withReset(mobile.props.onChange) },
    prefix,
    code,
    setCode,
    status,
    sending,
    checking,
    requestCode,
    verify,
    verified,
    /** Blocks the referral application form until the contact is verified, and focuses the contact's field. */
    proof: { validate: verified.validate, inputRef: field.inputRef },
  };
};

export type ContactCheck = ReturnType<typeof useContactCheck>;
