import type { Context } from "hono";
import { type Account, findAccount } from "./accounts.ts";
import type { BackOffice, BackOfficeEnv } from "./backOffice.ts";
import { formFields, jsonFields } from "./requestBody.ts";
import { type NextStep, renewSession } from "./sessions.ts";
import type { Site } from "./site.ts";

const stepsOf = (account: Account): NextStep[] => [
  ...(account.twoFactor ? (["validate-2fa"] as const) : []),
  ...(account.secondPin ? [account.pin ? ("validate-pin" as const) : ("setup-pin" as const)] : []),
];

/** Lets a player in, or asks for the first of the steps that are still before him. */
export const continueLogin = (
  c: Context<BackOfficeEnv>,
  account: Account,
  steps: NextStep[] = stepsOf(account),
  more: object = {},
) => {
  const [next] = steps;
  renewSession(c.var.session, next ? { waiting: { account, steps } } : { player: account });
  return c.json({
    s: "s",
    m: "",
    redirectUrl: next && next !== "validate-2fa" ? `/${next}` : "/",
    action: next ?? "",
    data: { isFirstLogin: false, forceResetPassword: account.mustChangePassword ?? false },
    ...more,
  });
};

const answerLogin = (c: Context<BackOfficeEnv>, account: Account) => {
  if (account.refusal === "blocked") return c.json({ s: "f", m: "Akun Anda diblokir." });
  if (account.refusal === "broken")
    return c.json(
      // Some sites let everybody read what went wrong, and with what.
      { exception: "ErrorException", message: `Deadlock found: ${account.userName}, ${account.password}` },
      500,
    );
  return continueLogin(c, account);
};

/** Tokens of the social sign-in that belong to a player. */
const socialTokens = ["demo", "twofactor"];

export const addLogin = (backOffice: BackOffice, site: Site) => {
  backOffice.get("/ajaxCSRFToken", (c) => c.json({ data: c.var.session.token }));

  for (const path of ["/login", "/authViaIdp", "/register", "/submitregister"])
    backOffice.use(path, (c, next) => {
      const { player, waiting } = c.var.session;
      const isLedAway = site.settings.login === "strangers" && (player || waiting);
      return isLedAway ? Promise.resolve(c.redirect("/site/home")) : next();
    });

  backOffice.post("/login", async (c) => {
    const { user_name = "", password } = await formFields(c);
    const account = findAccount(site.accounts, user_name);
    if (!account || account.password !== password)
      return c.json({ s: "f", m: "Nama pengguna atau Kata Sandi salah!" });
    return answerLogin(c, account);
  });

  backOffice.post("/authViaIdp", async (c) => {
    const { firebase } = await jsonFields(c);
    const token = String((firebase as { id_token?: unknown } | undefined)?.id_token);
    const account = socialTokens.includes(token) ? findAccount(site.accounts, token) : undefined;
    return account ? answerLogin(c, account) : c.json({ message: "This sign-in is not known here." }, 401);
  });

  backOffice.get("/logout", (c) => {
    renewSession(c.var.session, {});
    return c.json({ s: "s", m: "" });
  });
};
