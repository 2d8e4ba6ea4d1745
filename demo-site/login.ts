/*
 * Handles logging in and out. Both login routes look up an account and pass it to respondToLogin,
 * which stops accounts with a configured error and hands the others to continueLogin. That
 * function either stores the player in the session or keeps the account as a pending login with
 * the steps still to do. The session therefore has no player until the list of steps is empty.
 */
import type { Context } from "hono";
import { type Account, findAccount } from "./accounts.ts";
import type { BackOffice, BackOfficeEnv } from "./backOffice.ts";
import { readFormFields, readJson } from "./requestBody.ts";
import { type NextStep, renewSession } from "./sessions.ts";
import type { Site } from "./site.ts";

/**
 * The order matters, as the first step is requested first. An account with two-factor login and an
 * enabled PIN that isn't chosen yet gets validate-2fa, then setup-pin.
 */
const getLoginSteps = (account: Account): NextStep[] => [
  ...(account.twoFactor ? (["validate-2fa"] as const) : []),
  ...(account.isPinEnabled ? [account.pin ? ("validate-pin" as const) : ("setup-pin" as const)] : []),
];

/** Logs the player in, or requests the first remaining step. */
export const continueLogin = (
  c: Context<BackOfficeEnv>,
  account: Account,
  steps: NextStep[] = getLoginSteps(account),
  extraFields: object = {},
) => {
  const [next] = steps;
  // The stored steps still include the one requested now. Whoever completes it has to call
  // continueLogin with the rest, or the same step is requested again.
  renewSession(c.var.session, next ? { pendingLogin: { account, steps } } : { player: account });
  // A PIN step has its own page, such as /setup-pin. For validate-2fa the URL stays "/" and only
  // the action names the step.
  return c.json({
    s: "s",
    m: "",
    redirectUrl: next && next !== "validate-2fa" ? `/${next}` : "/",
    action: next ?? "",
    data: { isFirstLogin: false, forceResetPassword: account.mustChangePassword ?? false },
    ...extraFields,
  });
};

const respondToLogin = (c: Context<BackOfficeEnv>, account: Account) => {
  if (account.loginError === "blocked") return c.json({ s: "f", m: "Akun Anda diblokir." });
  if (account.loginError === "broken")
    return c.json(
      // Contains the player's login details, like the error messages of some real sites.
      { exception: "ErrorException", message: `Deadlock found: ${account.userName}, ${account.password}` },
      500,
    );
  return continueLogin(c, account);
};

/** Valid tokens of the social login. Each is also the player's user name. */
const socialTokens = ["demo", "twofactor"];

export const addLoginEndpoints = (backOffice: BackOffice, site: Site) => {
  backOffice.get("/ajaxCSRFToken", (c) => c.json({ data: c.var.session.token }));

  // Has to be registered before the handlers below, because Hono runs handlers in the order of
  // registration. With the setting "strangers", it sends players away who are logged in or halfway
  // through a login.
  for (const path of ["/login", "/authViaIdp", "/register", "/submitregister"])
    backOffice.use(path, (c, next) => {
      const { player, pendingLogin } = c.var.session;
      const isRedirected = site.settings.login === "strangers" && (player || pendingLogin);
      return isRedirected ? Promise.resolve(c.redirect("/site/home")) : next();
    });

  backOffice.post("/login", async (c) => {
    const { user_name = "", password } = await readFormFields(c);
    const account = findAccount(site.accounts, user_name);
    if (!account || account.password !== password)
      return c.json({ s: "f", m: "Nama pengguna atau Kata Sandi salah!" });
    return respondToLogin(c, account);
  });

  backOffice.post("/authViaIdp", async (c) => {
    const { firebase } = await readJson(c);
    // A missing token becomes the text "undefined", which isn't in the list and so leads to status
    // 401.
    const token = String((firebase as { id_token?: unknown } | undefined)?.id_token);
    const account = socialTokens.includes(token) ? findAccount(site.accounts, token) : undefined;
    return account ? respondToLogin(c, account) : c.json({ message: "This sign-in is not known here." }, 401);
  });

  backOffice.get("/logout", (c) => {
    renewSession(c.var.session, {});
    return c.json({ s: "s", m: "" });
  });
};
