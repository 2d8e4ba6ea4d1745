import { create } from "zustand";
import { requestPostJson } from "~/core/api/client";
import { onSessionEnd } from "~/core/session";

/** The way to a new password: by e-mail, or by text message and then a page of its own. */
export type Recovery = {
  by: "email" | "mobile";
  email: string;
  mobile: string;
  /** Dial code without "+". */
  country: string;
};

export const askForReset = ({ by, email, mobile, country }: Recovery, captcha: string) =>
  requestPostJson("apply-resetpwd", {
    email,
    forgotPwCaptchaimg: captcha,
    comm_type: by,
    mobile,
    contact_country: country,
  });

export const askForAnotherCode = ({ mobile, country }: Recovery) =>
  requestPostJson("reset-password/resend-sms-otp", {
    mobile,
    contact_country: country,
    purpose: "forgot_password",
  });

export const sendCode = ({ mobile, country }: Recovery, code: string, prefix: string | undefined) =>
  requestPostJson("fpw-verify-otp", {
    otp: code,
    otp_prefix: prefix,
    mobile,
    contact_country: country,
  });

type Permission = { mobile: string; country?: string; resetToken?: string };

/** What an accepted code allows, until it is used. Never stored. */
export const useResetPermission = create<Permission>()(() => ({ mobile: "" }));
export const forgetPermission = () => useResetPermission.setState({ mobile: "" }, true);
onSessionEnd(forgetPermission);

export const setNewPassword = (mobile: string, password: string, repeated: string) =>
  requestPostJson("reset-password", {
    comm_type: "mobile",
    mobile,
    password,
    password_confirm: repeated,
    reset_token: useResetPermission.getState().resetToken,
  });

/** Enough to know one's own number by. */
export const maskedNumber = (mobile: string) =>
  mobile.length < 5 ? "******" : `${mobile.slice(0, 2)}******${mobile.slice(-2)}`;
