import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { offeredPromotions, promotionTitle } from "./depositPromotions.ts";
import { newFormToken, takeFormToken } from "./formToken.ts";
import { channelLogos, gatewayLists } from "./gateways.ts";
import { amountText, decideSoon, recordMovement } from "./money.ts";
import { acceptedMoneyReply, refusedAmount } from "./moneyFaults.ts";
import { formFields, formParts } from "./requestBody.ts";
import { forPlayer } from "./sessions.ts";
import type { Site } from "./site.ts";
import { accountDetails, accountLists, findSiteAccount } from "./siteAccounts.ts";
import { utcTime } from "./siteDays.ts";

const notice = `<p><b>Please pay from your own account.</b> Banks rest from 23:00 to 01:00.
<a href="https://help.example/deposits">How to pay in</a></p><script>document.title = "A script of the notice ran";</script>`;

/** All ways to pay in. The order is that of the names, not of their figures. */
const ways = (site: Site) => ({
  in: "1",
  online: "1",
  sequence: { bank_manual: 4, ewallet_manual: 2, pulsa: 3, crypto: 1, colours: { a: 1 } },
  is_auto_approved_on_top: site.settings.gateways === "first",
  ...accountLists(site.settings),
  gateways_lists: gatewayLists(),
  pg_logos: channelLogos(),
  deposit_notice: notice,
  ...(site.settings.depositPopup === "picture" && {
    popup_banner: { image: "/site/static/popup/deposit-bonus-600x700.png", url: "/promotion", img_type: "0" },
  }),
});

const underWay = (site: Site, player: Account) =>
  site.movements.find(
    ({ playerId, status, from, paymentLink }) =>
      playerId === player.id && status === "waiting" && !from && !paymentLink,
  );

type Sent = Awaited<ReturnType<typeof formParts>>;

/** What the site has against a deposit, by the field that it concerns. */
const objections = (site: Site, player: Account, { fields }: Sent): Record<string, string[]> => {
  const { deposite_method, deposit_type, bank_name, bank_user_id, ref_no = "", promo_event } = fields;
  const account = findSiteAccount(site.settings, bank_name, deposite_method);
  const amount = Number(fields.deposite_amount);
  const [least, most] = account?.limits ?? [1, Number.POSITIVE_INFINITY];
  const sender = player.receivingAccounts.some(({ id }) => id === bank_user_id);
  const found: [field: string, wrong: boolean, message: string][] = [
    ["bank_name", !account || account.depositType !== deposit_type, "This account is closed."],
    ["bank_user_id", deposite_method === "5" ? !sender : bank_user_id !== "0", "Please choose your account."],
    ["deposite_amount", !/^\d+$/.test(fields.deposite_amount ?? ""), "Please enter an amount."],
    ["deposite_amount", amount < least || amount > most, "The amount is outside the limits."],
    [
      "ref_no",
      /^[67]$/.test(deposite_method ?? "") && ref_no.length < 5,
      "Please give the reference number.",
    ],
    ["promo_event", promo_event !== undefined && !promotionTitle(promo_event), "This promotion is over."],
    ["termcondition", fields.termcondition !== "on", "Please accept the terms."],
  ];
  const wrong = found.filter(([, isWrong]) => isWrong);
  return Object.fromEntries(wrong.map(([field, , message]) => [field, [message]]));
};

/** Money that players send to an account of the site, which looks whether it has come. */
export const addDeposits = (backOffice: BackOffice, site: Site) => {
  backOffice.get(
    "/account/deposit",
    forPlayer((c, player) =>
      c.json({
        data: player.receivingAccounts.length
          ? ways(site)
          : { redirectUrl: "/register-acc", is_show_register_bank: true },
      }),
    ),
  );

  backOffice.get(
    "/account/load_deposit_form",
    forPlayer((c, player) =>
      c.json({
        data: {
          userBanks: player.receivingAccounts.map(({ id, provider, number, method }) => ({
            _id: { $oid: id },
            provider_name: provider,
            acc_no: number,
            method: Number(method),
          })),
          promotion_array: offeredPromotions(),
          deposit_token: newFormToken(c.var.session),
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
    forPlayer(async (c) => {
      const { select_name, type } = await formFields(c);
      const account = findSiteAccount(site.settings, select_name, type);
      return c.json(account ? { data: accountDetails(account) } : {});
    }),
  );

  backOffice.post(
    "/deposits_store",
    forPlayer(async (c, player) => {
      const sent = await formParts(c);
      if (!takeFormToken(c.var.session, sent.fields.deposit_token))
        return c.json({ message: "This form has run out. Please open it again." }, 422);
      if (underWay(site, player))
        return c.json({ message: "Transaksi Anda sebelumnya masih dalam proses. Mohon tunggu!" }, 422);
      const amount = Number(sent.fields.deposite_amount);
      const errors = objections(site, player, sent);
      if (amount === refusedAmount) errors.deposite_amount = ["Nobody pays in this amount."];
      if (Object.keys(errors).length > 0)
        return c.json({ message: "The given data was invalid.", errors }, 422);
      const { bank_name, deposite_method, ref_no: remark, promo_event } = sent.fields;
      const method = findSiteAccount(site.settings, bank_name, deposite_method)?.name ?? "";
      const promotion = promo_event && promotionTitle(promo_event);
      decideSoon(site, recordMovement(site, player, { amount, to: "main", method, remark, promotion }));
      return acceptedMoneyReply(c, amount, { data: "Your deposit has been received." });
    }),
  );

  backOffice.get(
    "/getTransStatus",
    forPlayer((c, player) => {
      const waiting = underWay(site, player);
      return c.json({
        data: waiting
          ? {
              amount: amountText(waiting.amount),
              created_at: utcTime(waiting.at),
              trx_id: waiting.id,
              status: true,
            }
          : { status: false },
      });
    }),
  );
};
