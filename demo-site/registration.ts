/*
 * Hands out the options of the registration form and turns a submitted form into an account.
 * Loading the form puts a token into the session, and the submission must return it. After that
 * come the captcha and the fields, and the new account goes straight on to `continueLogin`. The
 * `register` setting decides, in the options as well as in the validation, whether a receiving
 * account is part of the form.
 */
import { randomUUID } from "node:crypto";
import { banks, eWallets, holderNameRule, isKnownProvider, isValidHolderName } from "./accountProviders.ts";
import { createAccount, createReceivingAccount, createWallets, normalizeMobile } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { consumeCaptcha } from "./captcha.ts";
import {
  passwordPattern,
  validateAccountNumber,
  validateEmail,
  validateMobile,
  validatePassword,
  validateReferralCode,
  validateUserName,
} from "./fieldValidation.ts";
import { continueLogin } from "./login.ts";
import { readFormFields } from "./requestBody.ts";
import type { Settings } from "./settings.ts";
import type { Site } from "./site.ts";

/**
 * With another password rule than "text", the spread adds nothing and `pwd_requirement` is absent,
 * so a client has only `pwd_regex` to go by.
 */
const createOptions = ({ passwordRule }: Settings, needsAccount: boolean, token: string) => ({
  banks,
  fund_methods: eWallets,
  has_ewallet: true,
  register_token: token,
  is_register_need_acc: needsAccount,
  is_register_need_bank: needsAccount,
  is_register_need_e_wallet: needsAccount,
  referral_code: "",
  acc_no_length: 10,
  EwalletList: [{ EwalletID: 1, EwalletName: "Pocket" }],
  countryList: { ID: { name: "Indonesia", phone: "62" } },
  ...(passwordRule === "text" && {
    pwd_requirement: {
      message: "At least 8 characters, with a letter and a digit.",
      example: "wendomix73",
    },
  }),
  pwd_regex: `/${passwordPattern}/i`,
  is_show_email: "1",
  ...holderNameRule,
  promoTitles: [{ rowId: 101, name: "Welcome bonus", name_lang_2: "Bonus selamat datang" }],
});

export const addRegistrationEndpoints = (backOffice: BackOffice, site: Site) => {
  // A function rather than a constant, because the setting can change while the server is running.
  const needsAccount = () => site.settings.register !== "plain";

  backOffice.get("/register", (c) => {
    const token = randomUUID();
    // The session holds one token, so loading the form again invalidates a form that was loaded
    // before.
    c.var.session.registerToken = token;
    return c.json({ data: createOptions(site.settings, needsAccount(), token) });
  });

  // Returns the first error, or `undefined` for a valid form. The e-mail address and the referral
  // code may be left out, and are checked only if they were sent.
  const validateRegistration = (fields: Record<string, string>): string | undefined => {
    const { user_name = "", email = "", password = "", password_confirm = "", mobile_no = "" } = fields;
    const error =
      validateUserName(site, user_name) ??
      validatePassword(password, password_confirm) ??
      (email ? validateEmail(site, email) : undefined) ??
      validateMobile(site, mobile_no) ??
      (fields.ref_code ? validateReferralCode(site, fields.ref_code) : undefined);
    // Without a receiving account, validation ends here: the terms and the account fields are not
    // looked at.
    if (error || !needsAccount()) return error;
    if (fields.terms !== "true") return "Please accept the terms.";
    if (!isValidHolderName(fields.acc_name)) return "This is not the name of an account holder.";
    if (!isKnownProvider(fields.method, fields.bank_name)) return "Please choose a bank or an e-wallet.";
    return validateAccountNumber(site, fields.acc_no ?? "");
  };

  backOffice.post("/submitregister", async (c) => {
    const { session } = c.var;
    const fields = await readFormFields(c);
    // Called before the token is checked, so a submission with an old token goes through it, too.
    const isCaptchaCorrect = consumeCaptcha(session, "form", fields.captcha);
    // The first condition keeps a session without a token from matching a form without one.
    if (!session.registerToken || fields.register_token !== session.registerToken)
      return c.json({ s: "f", m: "This form has run out. Please load it again." });
    const error = isCaptchaCorrect ? validateRegistration(fields) : "The captcha is wrong.";
    if (error) return c.json({ s: "f", m: error });

    // The token survives a refused form, which can be corrected and sent again, but not a
    // successful one, so sending that twice can't create two accounts.
    session.registerToken = undefined;
    const userName = fields.user_name ?? "";
    const { acc_no = "", acc_name = "", bank_name = "" } = fields;
    // The first argument continues the count: with three accounts, the new one gets 4. Without an
    // account holder, the user name serves as first name. Any method other than "7" is stored as
    // "5", and a name such as "pin01" starts with the PIN switched on.
    const account = createAccount(site.accounts.length + 1, userName, {
      password: fields.password,
      firstName: acc_name || userName,
      email: fields.email ?? "",
      mobile: normalizeMobile(fields.mobile_no ?? ""),
      createdAt: new Date().toISOString(),
      wallets: createWallets(0),
      receivingAccounts: needsAccount()
        ? [createReceivingAccount(fields.method === "7" ? "7" : "5", bank_name, acc_name, acc_no)]
        : [],
      emailSubscription: false,
      isPinEnabled: userName.startsWith("pin"),
    });
    site.accounts.push(account);
    return continueLogin(c, account);
  });
};
