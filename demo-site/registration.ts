import { randomUUID } from "node:crypto";
import { banks, holderRule, isHolderName, isProvider, wallets } from "./accountProviders.ts";
import { newAccount, plainMobile, receivingAccount, walletsWith } from "./accounts.ts";
import {
  accountNumberObjection,
  emailObjection,
  mobileObjection,
  passwordObjection,
  passwordPattern,
  referralObjection,
  userNameObjection,
} from "./availability.ts";
import type { BackOffice } from "./backOffice.ts";
import { useCaptcha } from "./captcha.ts";
import { continueLogin } from "./login.ts";
import { formFields } from "./requestBody.ts";
import type { Settings } from "./settings.ts";
import type { Site } from "./site.ts";

const options = ({ passwordRule }: Settings, withAccount: boolean, token: string) => ({
  banks,
  fund_methods: wallets,
  has_ewallet: true,
  register_token: token,
  is_register_need_acc: withAccount,
  is_register_need_bank: withAccount,
  is_register_need_e_wallet: withAccount,
  referral_code: "",
  acc_no_length: 10,
  EwalletList: [{ EwalletID: 1, EwalletName: "Pocket" }],
  countryList: { ID: { name: "Indonesia", phone: "62" } },
  ...(passwordRule === "told" && {
    pwd_requirement: {
      message: "At least 8 characters, with a letter and a digit.",
      example: "wendomix73",
    },
  }),
  pwd_regex: `/${passwordPattern}/i`,
  is_show_email: "1",
  ...holderRule,
  promoTitles: [{ rowId: 101, name: "Welcome bonus", name_lang_2: "Bonus selamat datang" }],
});

export const addRegistration = (backOffice: BackOffice, site: Site) => {
  const withAccount = () => site.settings.register !== "plain";

  backOffice.get("/register", (c) => {
    const token = randomUUID();
    c.var.session.registerToken = token;
    return c.json({ data: options(site.settings, withAccount(), token) });
  });

  const objectionTo = (sent: Record<string, string>): string | undefined => {
    const { user_name = "", email = "", password = "", password_confirm = "", mobile_no = "" } = sent;
    const objection =
      userNameObjection(site, user_name) ??
      passwordObjection(password, password_confirm) ??
      (email ? emailObjection(site, email) : undefined) ??
      mobileObjection(site, mobile_no) ??
      (sent.ref_code ? referralObjection(site, sent.ref_code) : undefined);
    if (objection || !withAccount()) return objection;
    if (sent.terms !== "true") return "Please accept the terms.";
    if (!isHolderName(sent.acc_name)) return "This is not the name of an account holder.";
    if (!isProvider(sent.method, sent.bank_name)) return "Please choose a bank or an e-wallet.";
    return accountNumberObjection(site, sent.acc_no ?? "");
  };

  backOffice.post("/submitregister", async (c) => {
    const { session } = c.var;
    const sent = await formFields(c);
    const captchaRight = useCaptcha(session, "form", sent.captcha);
    if (!session.registerToken || sent.register_token !== session.registerToken)
      return c.json({ s: "f", m: "This form has run out. Please load it again." });
    const objection = captchaRight ? objectionTo(sent) : "The captcha is wrong.";
    if (objection) return c.json({ s: "f", m: objection });

    session.registerToken = undefined;
    const userName = sent.user_name ?? "";
    const { acc_no = "", acc_name = "", bank_name = "" } = sent;
    const account = newAccount(site.accounts.length + 1, userName, {
      password: sent.password,
      firstName: acc_name || userName,
      email: sent.email ?? "",
      mobile: plainMobile(sent.mobile_no ?? ""),
      createdAt: new Date().toISOString(),
      wallets: walletsWith(0),
      receivingAccounts: withAccount()
        ? [receivingAccount(sent.method === "7" ? "7" : "5", bank_name, acc_name, acc_no)]
        : [],
      emailSubscription: false,
      secondPin: userName.startsWith("pin"),
    });
    site.accounts.push(account);
    return continueLogin(c, account);
  });
};
