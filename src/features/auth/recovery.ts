import { create } from "zustand";
import { requestPostJson } from "~/core/api/client";
import { onSessionEnd } from "~/core/session";

/** Request for a new password, by e-mail or by a code in a text message. */
export type Recovery = {
  method: "email" | "mobile";
  email: string;
  mobile: string;
  /** Dial code without "+". */
  country: string;
};

export const requestPasswordReset = ({ method, email, mobile, country }: Recovery, captcha: string) =>
  requestPostJson("apply-resetpwd", {
    email,
    forgotPwCaptchaimg: captcha,
    comm_type: method,
    mobile,
    contact_country: country,
  });

export const resendCode = ({ mobile, country }: Recovery) =>
  requestPostJson("reset-password/resend-sms-otp", {
    mobile,
    contact_country: country,
    purpose: "forgot_password",
  });

export const verifyCode = ({ mobile, country }: Recovery, code: string, prefix: string | undefined) =>
  requestPostJson("fpw-verify-otp", {
    otp: code,
    otp_prefix: prefix,
    mobile,
    contact_country: country,
  });

type Permission = { mobile: string; country?: string; resetToken?: string };

/**
 * Proof that the player has entered the correct code. Only kept in memory, until the new password is set or the session
 * ends.
 */
export const useResetPermission = create<Permission>()(() => ({ mobile: "" }));
export const clearResetPermission = () => useResetPermission.setState({ mobile: "" }, true);
onSessionEnd(clearResetPermission);

export const setNewPassword = (mobile: string, password: string, repeated: string) =>
  requestPostJson("reset-password", {
    comm_type: "mobile",
    mobile,
    password,
    password_confirm: repeated,
    reset_token: useResetPermission.getState().resetToken,
  });

/** Shows just enough digits for the player to recognise their number. */
export const maskMobileNumber = (mobile: string) =>
  mobile.length < 5 ? "******" : `${mobile.slice(0, 2)}******${mobile.slice(-2)}`;
