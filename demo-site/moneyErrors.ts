import type { Context } from "hono";
import type { BackOffice } from "./backOffice.ts";
import type { Site } from "./site.ts";

/** Refusals in the formats of different sites, by the value of the setting `refusal`. */
const refusalResponses: Record<string, (c: Context) => Response> = {
  s: (c) => c.json({ s: "F" }),
  status: (c) => c.json({ status: "f" }),
  success: (c) => c.json({ success: false }),
  errors: (c) => c.json({ errors: { amount: ["This amount isn't taken on Sundays."] } }),
  html: (c) => c.json({ s: "f", m: "<p>Your bank <b>rests</b> until 06:00.<br>Please try again then.</p>" }),
  firewall: (c) => c.html("<h1>403 Forbidden</h1>", 403),
};

const writePaths = [
  "deposits_store",
  "gatewaystore",
  "withdraw-submit",
  "add-user-bank",
  "registerEwalletAccount",
  "transfertoZUD",
  "transferto/idn_p2p",
  "transCMDWallet",
  "ajaxZUDTran",
];

/** Paths that fail with the setting `money=fails`. */
const failingPaths = [
  "account/deposit",
  "account/load_deposit_form",
  "bank_details",
  "deposit-promo-details",
  "promo_details",
  "deposits_store",
  "getTransStatus",
  "gatewaystore",
  "account/withdrawal",
  "checkWalletAmount",
  "withdraw-submit",
  "getRefWalletBal",
  "regaccform",
  "register-acc",
  "add-user-bank",
  "registerEwalletAccount",
];

/** Has to be called before the functions that add these paths, because the first matching handler responds. */
export const addMoneyErrors = (backOffice: BackOffice, site: Site) => {
  for (const path of writePaths)
    backOffice.use(`/${path}`, async (c, next) => refusalResponses[site.settings.refusal]?.(c) ?? next());
  for (const path of failingPaths)
    backOffice.use(`/${path}`, async (c, next) => {
      if (site.settings.money !== "fails") return next();
      return c.json({ exception: "ErrorException", message: "Server Error" }, 500);
    });
};

/** Deposits and withdrawals of this amount are always refused. */
export const refusedAmount = 666_000;

/** Deposits and withdrawals of this amount are accepted, but the response is an HTML error page. */
const unreadableAmount = 777_000;

/** Responds to an accepted deposit or withdrawal. */
export const sendMoneyResponse = (c: Context, amount: number, body: object) =>
  amount === unreadableAmount ? c.html("<h1>502 Bad Gateway</h1>") : c.json(body);
