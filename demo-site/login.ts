import { findAccount } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { formFields } from "./requestBody.ts";
import { renewSession } from "./sessions.ts";
import type { Site } from "./site.ts";

export const addLogin = (backOffice: BackOffice, site: Site) => {
  backOffice.get("/ajaxCSRFToken", (c) => c.json({ data: c.var.session.token }));

  backOffice.post("/login", async (c) => {
    const { user_name = "", password } = await formFields(c);
    const account = findAccount(site.accounts, user_name);
    if (!account || account.password !== password)
      return c.json({ s: "f", m: "Nama pengguna atau Kata Sandi salah!" });
    renewSession(c.var.session, account);
    return c.json({
      s: "s",
      m: "",
      redirectUrl: "/",
      action: "",
      data: { isFirstLogin: false, forceResetPassword: false },
    });
  });

  backOffice.get("/logout", (c) => {
    renewSession(c.var.session);
    return c.json({ s: "s", m: "" });
  });
};
