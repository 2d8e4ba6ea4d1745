import type { Context } from "hono";
import type { BackOffice } from "./backOffice.ts";
import type { Site } from "./site.ts";

/** How sites say no. */
const refusals: Record<string, (c: Context) => Response> = {
  s: (c) => c.json({ s: "F" }),
  status: (c) => c.json({ status: "f" }),
  success: (c) => c.json({ success: false }),
  errors: (c) => c.json({ errors: { amount: ["This amount isn't taken on Sundays."] } }),
  html: (c) => c.json({ s: "f", m: "<p>Your bank <b>rests</b> until 06:00.<br>Please try again then.</p>" }),
  firewall: (c) => c.html("<h1>403 Forbidden</h1>", 403),
};

const sending = [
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

/** What `money=fails` breaks. */
const paths = [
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

/** Before the paths themselves. */
export const addMoneyFaults = (backOffice: BackOffice, site: Site) => {
  for (const path of sending)
    backOffice.use(`/${path}`, async (c, next) => refusals[site.settings.refusal]?.(c) ?? next());
  for (const path of paths)
    backOffice.use(`/${path}`, async (c, next) => {
      if (site.settings.money !== "fails") return next();
      return c.json({ exception: "ErrorException", message: "Server Error" }, 500);
    });
};

/** Each request with money in it refuses this amount, whatever else is right. */
export const refusedAmount = 666_000;

/** Carried out like any other, but nobody can read the answer. */
const unreadableAmount = 777_000;

/** The answer to money that was taken. */
export const acceptedMoneyReply = (c: Context, amount: number, reply: object) =>
  amount === unreadableAmount ? c.html("<h1>502 Bad Gateway</h1>") : c.json(reply);
