/*
 * Serves the back office routes with which a player pays into the site by manual transfer. The
 * client reads the deposit options, then the form data with a fresh token, and can look up the
 * details of a site account. A sent form must pass the token check, the check for a pending
 * deposit and the field checks before a transaction is recorded and handed over for later
 * settlement. All routes work on the shared `site` object, so the status route sees the same
 * pending transaction that blocks a second deposit.
 */
import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { findPromotionTitle, getOfferedPromotions } from "./depositPromotions.ts";
import { consumeFormToken, createFormToken } from "./formToken.ts";
import { createGatewayLists, getChannelLogos } from "./gateways.ts";
import { formatAmount, recordTransaction, settleLater } from "./money.ts";
import { refusedAmount, sendMoneyResponse } from "./moneyErrors.ts";
import { readForm, readFormFields } from "./requestBody.ts";
import { requirePlayer } from "./sessions.ts";
import type { Site } from "./site.ts";
import { createAccountDetails, createAccountLists, findSiteAccount } from "./siteAccounts.ts";
import { formatUtcTime } from "./siteTime.ts";

/**
 * Holds markup and a script on purpose: if a client runs the script, the title of the page changes
 * and shows it.
 */
const notice = `<p><b>Please pay from your own account.</b> Banks rest from 23:00 to 01:00.
<a href="https://help.example/deposits">How to pay in</a></p><script>document.title = "A script of the notice ran";</script>`;

/** All deposit methods. The client uses the order of the keys in `sequence`, and ignores the numbers. */
const createDepositOptions = (site: Site) => ({
  in: "1",
  online: "1",
  sequence: { bank_manual: 4, ewallet_manual: 2, pulsa: 3, crypto: 1, colours: { a: 1 } },
  is_auto_approved_on_top: site.settings.gateways === "first",
  ...createAccountLists(site.settings),
  gateways_lists: createGatewayLists(),
  pg_logos: getChannelLogos(),
  deposit_notice: notice,
  ...(site.settings.depositPopup === "picture" && {
    popup_banner: { image: "/site/static/popup/deposit-bonus-600x700.png", url: "/promotion", img_type: "0" },
  }),
});

/**
 * A pending transaction counts here only if it has neither `from` nor `paymentUrl`. Deposits
 * stored below set neither of them when they are recorded, while a transaction with a payment URL
 * doesn't block a new manual deposit.
 */
const findPendingManualDeposit = (site: Site, player: Account) =>
  site.transactions.find(
    ({ playerId, status, from, paymentUrl }) =>
      playerId === player.id && status === "pending" && !from && !paymentUrl,
  );

type SentForm = Awaited<ReturnType<typeof readForm>>;

/** Returns the validation errors of a deposit, by field. */
const validateDeposit = (site: Site, player: Account, { fields }: SentForm): Record<string, string[]> => {
  const { deposite_method, deposit_type, bank_name, bank_user_id, ref_no = "", promo_event } = fields;
  const account = findSiteAccount(site.settings, bank_name, deposite_method);
  // A missing field or text such as "12a" becomes NaN, but an empty string becomes 0.
  const amount = Number(fields.deposite_amount);
  // Without a matching account, these wide limits keep the error at `bank_name` instead of adding
  // a misleading one about the limits.
  const [min, max] = account?.limits ?? [1, Number.POSITIVE_INFINITY];
  const isOwnAccount = player.receivingAccounts.some(({ id }) => id === bank_user_id);
  // The order matters for `deposite_amount`, which has two checks: the later message replaces the
  // earlier one. With a minimum of 1, "" gives 0 and ends with the message about the limits. "12a"
  // gives NaN, for which both comparisons are false, so the request for an amount remains. Method
  // "5" needs the ID of one of the player's own accounts, and all other methods need exactly "0".
  const checks: [field: string, wrong: boolean, message: string][] = [
    ["bank_name", !account || account.depositType !== deposit_type, "This account is closed."],
    [
      "bank_user_id",
      deposite_method === "5" ? !isOwnAccount : bank_user_id !== "0",
      "Please choose your account.",
    ],
    ["deposite_amount", !/^\d+$/.test(fields.deposite_amount ?? ""), "Please enter an amount."],
    ["deposite_amount", amount < min || amount > max, "The amount is outside the limits."],
    [
      "ref_no",
      /^[67]$/.test(deposite_method ?? "") && ref_no.length < 5,
      "Please give the reference number.",
    ],
    ["promo_event", promo_event !== undefined && !findPromotionTitle(promo_event), "This promotion is over."],
    ["termcondition", fields.termcondition !== "on", "Please accept the terms."],
  ];
  const failedChecks = checks.filter(([, isWrong]) => isWrong);
  return Object.fromEntries(failedChecks.map(([field, , message]) => [field, [message]]));
};

/**
 * Manual deposits: players transfer money to an account of the site, and the site's staff check whether the money has
 * arrived.
 */
export const addDepositEndpoints = (backOffice: BackOffice, site: Site) => {
  backOffice.get(
    "/account/deposit",
    requirePlayer((c, player) =>
      c.json({
        data: player.receivingAccounts.length
          ? createDepositOptions(site)
          : { redirectUrl: "/register-acc", is_show_register_bank: true },
      }),
    ),
  );

  // Each call creates a new token for the session, which `/deposits_store` asks for. The setting
  // `depositPromotions` controls two flags: "none" turns both off, "running" turns both on, and
  // other values only allow promotions.
  backOffice.get(
    "/account/load_deposit_form",
    requirePlayer((c, player) =>
      c.json({
        data: {
          userBanks: player.receivingAccounts.map(({ id, provider, number, method }) => ({
            _id: { $oid: id },
            provider_name: provider,
            acc_no: number,
            method: Number(method),
          })),
          promotion_array: getOfferedPromotions(),
          deposit_token: createFormToken(c.var.session),
          user_allow_promo: site.settings.depositPromotions !== "none",
          user_promo_exists: site.settings.depositPromotions === "running",
          is_allow_add_fundacc: true,
          user_bank_add_status: true,
          user_ewallet_add_status: true,
        },
      }),
    ),
  );

  backOffice.post(
    "/bank_details",
    requirePlayer(async (c) => {
      const { select_name, type } = await readFormFields(c);
      const account = findSiteAccount(site.settings, select_name, type);
      // An unknown account gives an empty object with status 200, so clients have to check whether
      // `data` exists.
      return c.json(account ? { data: createAccountDetails(account) } : {});
    }),
  );

  backOffice.post(
    "/deposits_store",
    requirePlayer(async (c, player) => {
      const form = await readForm(c);
      // Runs before all other checks, so a form that is refused further down has already handed in
      // its token. From here to the recording nothing is awaited, so no other request can slip in
      // between the check for a pending deposit and the new transaction.
      if (!consumeFormToken(c.var.session, form.fields.deposit_token))
        return c.json({ message: "This form has run out. Please open it again." }, 422);
      if (findPendingManualDeposit(site, player))
        return c.json({ message: "Transaksi Anda sebelumnya masih dalam proses. Mohon tunggu!" }, 422);
      const amount = Number(form.fields.deposite_amount);
      const errors = validateDeposit(site, player, form);
      // Replaces any message of the validation for this field, and makes this one amount fail even
      // if it is within the limits.
      if (amount === refusedAmount) errors.deposite_amount = ["Nobody pays in this amount."];
      if (Object.keys(errors).length > 0)
        return c.json({ message: "The given data was invalid.", errors }, 422);
      const { bank_name, deposite_method, ref_no: remark, promo_event } = form.fields;
      // The validation has already refused unknown accounts, so the empty name is only a fallback
      // for the type checker.
      const method = findSiteAccount(site.settings, bank_name, deposite_method)?.name ?? "";
      const promotion = promo_event && findPromotionTitle(promo_event);
      settleLater(site, recordTransaction(site, player, { amount, to: "main", method, remark, promotion }));
      return sendMoneyResponse(c, amount, { data: "Your deposit has been received." });
    }),
  );

  backOffice.get(
    "/getTransStatus",
    requirePlayer((c, player) => {
      // As soon as the transaction is no longer pending, it isn't found any more and the answer
      // changes to `status: false`, whether the deposit succeeded or not.
      const pendingDeposit = findPendingManualDeposit(site, player);
      return c.json({
        data: pendingDeposit
          ? {
              amount: formatAmount(pendingDeposit.amount),
              created_at: formatUtcTime(pendingDeposit.createdAt),
              trx_id: pendingDeposit.id,
              status: true,
            }
          : { status: false },
      });
    }),
  );
};
