import { useState } from "react";
import { useField } from "~/controls/fields/useField";
import { useSending } from "~/controls/useSending";
import type { Outcome } from "~/core/api/outcome";
import { mobileNumberFault, nationalNumber, withoutBlanks } from "~/core/fieldRules";
import type { Country } from "~/core/records/commonViewData";
import type { Profile } from "~/core/records/profile";
import { text } from "~/core/records/read";
import type { TextKey } from "~/core/texts/texts";
import { type Contact, checkCode, sendCode, type VerifiedContact } from "./application";

/** A code has at least so many signs. */
const shortest = 4;

/** What came of the last request for a code, or of the last check. */
type Status = { good: boolean; message: string; codeIsNext?: boolean };

/** A code is typed after it was sent, and after a wrong one. */
const statusOf = ({ outcome, message = "Success" }: Outcome, codeAfter: Outcome["outcome"]): Status => ({
  good: outcome === "accepted",
  message,
  codeIsNext: outcome === codeAfter,
});

/** Outlasts a quick second tap: it would make the code worthless by another, or check one that is used up. */
const waitForDoubleTap = () => new Promise((resolve) => setTimeout(resolve, 500));

/** An e-mail address or a number, and the code that proves it. What is proven holds only for the contact that shows. */
export const useContactCheck = (countries: Country[], profile: Profile | undefined) => {
  const [type, setType] = useState<Contact["type"]>(countries.length > 0 ? "mobile" : "email");
  const [country, setCountry] = useState(countries[0]?.code ?? "");
  const email = useField(profile?.email ?? "", {
    // Nobody but the site judges it, which may also show it masked.
    rule: (typed): TextKey | undefined => (typed ? undefined : "EmailValidationError"),
    tidy: withoutBlanks,
  });
  const dialCode = countries.find(({ code }) => code === country)?.phone ?? "";
  const mobile = useField(profile?.mobile ?? "", {
    rule: mobileNumberFault,
    tidy: (typed) => nationalNumber(typed, dialCode),
  });
  const verified = useField<VerifiedContact | undefined>(undefined, {
    rule: (found): TextKey | undefined => (found ? undefined : "Verification process must be done"),
  });
  const [prefix, setPrefix] = useState<string>();
  const [code, setCode] = useState("");
  const [status, setStatus] = useState<Status>();
  const [sending, send] = useSending();
  const [checking, check] = useSending();

  /** Another contact: nothing is proven of it. */
  const forgetCheck = () => {
    verified.clear();
    setPrefix(undefined);
    setCode("");
    setStatus(undefined);
  };
  const changing =
    <T>(change: (value: T) => void) =>
    (value: T) => {
      change(value);
      forgetCheck();
    };

  const contact = (): Contact =>
    type === "email" ? { type, email: email.value } : { type, mobile: mobile.value, country: dialCode };

  const field = type === "email" ? email : mobile;
  const askForCode = async () => {
    if (await field.findFault()) return field.inputRef.current?.focus();
    return send(async () => {
      const answer = await sendCode(contact());
      if (!answer) return;
      setStatus(statusOf(answer, "accepted"));
      if (answer.outcome !== "accepted") return;
      verified.clear();
      setCode("");
      setPrefix(text(answer.data.otp_prefix));
      await waitForDoubleTap();
    });
  };

  const verify = (name: string) => {
    if (code.length < shortest) return setStatus({ good: false, message: "OTP code not verified" });
    return check(async () => {
      const proven = contact();
      const answer = await checkCode(proven, prefix, code, name);
      if (!answer) return;
      setStatus(statusOf(answer, "refused"));
      const successCode = answer.outcome === "accepted" && text(answer.data.success_code);
      if (successCode) verified.props.onChange({ contact: proven, successCode });
      else verified.clear();
      await waitForDoubleTap();
    });
  };

  return {
    ways: countries.length > 0 ? (["mobile", "email"] as const) : (["email"] as const),
    type,
    setType: changing(setType),
    country,
    setCountry: changing(setCountry),
    email: { ...email.props, onChange: changing(email.props.onChange) },
    mobile: { ...mobile.props, onChange: changing(mobile.props.onChange) },
    prefix,
    code,
    setCode,
    status,
    sending,
    checking,
    askForCode,
    verify,
    verified,
    /** Keeps the application back, and leads to the contact. */
    proof: { findFault: verified.findFault, inputRef: field.inputRef },
  };
};

export type ContactCheck = ReturnType<typeof useContactCheck>;
