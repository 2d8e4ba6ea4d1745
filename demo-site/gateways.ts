import type { Context } from "hono";
import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { imageNameOf } from "./catalogue.ts";
import { isPromotionCode, offeredPromotions } from "./depositPromotions.ts";
import { newFormToken } from "./formToken.ts";
import { amountText, recordMovement } from "./money.ts";
import { acceptedMoneyReply, refusedAmount } from "./moneyFaults.ts";
import type { Movement } from "./movements.ts";
import { checkout, checkoutAddress, checkoutForm, isPaidElsewhere, transferPage } from "./paymentCompany.ts";
import { payAddress, payForm, payPage } from "./payPage.ts";
import { jsonFields } from "./requestBody.ts";
import { forPlayer, type Session } from "./sessions.ts";
import type { Site } from "./site.ts";

/** The back office's numbers for the ways to pay through a gateway. */
const methods = { bank: 5, ewallet: 7, crypto: 8, qris: 9 };
type Kind = keyof typeof methods;

type Channel = {
  id: number;
  bank_name: string;
  bank_code: string;
  standard_code: string;
  currency: "IDR";
  min_amount?: number;
  max_amount?: number;
  acc_code: string;
  payment_type?: string;
};

type Gateway = {
  code: string;
  kind: Kind;
  /** How its answer leads on: to an address, a page that is asked for, a form of its own, or a page in the answer. */
  leads: "address" | "page" | "form" | "popup";
  channels: Channel[];
  maintenance?: boolean;
};

const channel = (
  id: number,
  name: string,
  [min_amount, max_amount]: [number?, number?],
  payment_type?: string,
): Channel => ({
  id,
  bank_name: name,
  bank_code: name.split(" ")[0]?.toUpperCase() ?? "",
  standard_code: String(id).padStart(3, "0"),
  currency: "IDR",
  min_amount,
  max_amount,
  acc_code: `A${id}`,
  payment_type,
});

const gateways: Gateway[] = [
  {
    code: "pay24u",
    kind: "bank",
    leads: "page",
    channels: [
      channel(14, "Ocean Bank", [10_000, 5_000_000]),
      channel(8, "Monsoon Bank", [100_000, 50_000_000]),
      channel(9, "Lotus Bank Virtual Account", [20_000, 2_000_000], "VA"),
    ],
  },
  {
    code: "quickpay",
    kind: "bank",
    leads: "form",
    channels: [channel(2, "Summit Bank", [10_000, 10_000_000])],
  },
  {
    code: "qiangwei",
    kind: "bank",
    leads: "address",
    channels: [channel(22, "Coral Bank", [10_000, 1_000_000])],
  },
  {
    code: "banklink",
    kind: "bank",
    leads: "address",
    channels: [channel(14, "Ocean Bank", [10_000, 5_000_000])],
    maintenance: true,
  },
  {
    code: "zenpay88",
    kind: "ewallet",
    leads: "address",
    channels: [
      channel(61, "Kita Pay", [10_000, 2_000_000]),
      channel(62, "Senja Pay", [10_000, 10_000_000]),
      channel(63, "QRIS", [10_000, 10_000_000]),
    ],
  },
  { code: "jmpay", kind: "qris", leads: "popup", channels: [channel(71, "QRIS", [15_000])] },
  { code: "coin2pay", kind: "crypto", leads: "address", channels: [] },
];

const rates = {
  usdt_trc20: {
    Token: "USDT",
    Network: "TRC20",
    Price_Deposit: 0.99875,
    Price_Withdraw: 1.0015,
    Estimate_Given_Credit: 16_327.564125,
    Estimate_Withdrawal_Credit: 16_180.25,
  },
  idrt_bep20: {
    Token: "IDRT",
    Network: "BEP20",
    Price_Deposit: 0.0000612,
    Price_Withdraw: 0.0000615,
    Estimate_Given_Credit: 0.9875,
    Estimate_Withdrawal_Credit: 0.98,
  },
};

const ratesNow = ({ settings }: Site) => ({
  ...rates,
  usdt_trc20: { ...rates.usdt_trc20, Estimate_Given_Credit: Number(settings.rate) },
});

const codesOf = ({ kind, channels }: Gateway) =>
  kind === "crypto"
    ? Object.values(rates).map(({ Token }) => Token)
    : channels.map(({ bank_code }) => bank_code);

/** "gateways_lists" of what the site says of its deposits. */
export const gatewayLists = () =>
  Object.fromEntries(
    (Object.keys(methods) as Kind[]).map((kind) => [
      kind,
      gateways
        .filter((gateway) => gateway.kind === kind)
        .map((gateway) => ({
          gateway: gateway.code,
          full_method: `${gateway.code}-${kind}`,
          status: 1,
          currency: "IDR",
          maintenance: gateway.maintenance ? 1 : 0,
          // This one is older than the word for it.
          method: gateway.code === "zenpay88" ? undefined : kind,
          banklist: { [kind]: codesOf(gateway) },
        })),
    ]),
  );

/** "pg_logos": the file of each channel's picture. */
export const channelLogos = () =>
  Object.fromEntries([
    ...gateways.flatMap(codesOf).map((code) => [code, code.toLowerCase()]),
    ...gateways
      .flatMap(({ channels }) => channels)
      .map(({ bank_code, bank_name }) => [bank_code, imageNameOf(bank_name.replace(" Virtual Account", ""))]),
  ]);

const findGateway = (code: unknown, method: unknown) =>
  gateways.find((gateway) => gateway.code === code && methods[gateway.kind] === Number(method));

/** Limits for everybody, beside those of the channels. One gateway doesn't tell them. */
const siteLimits = { min: 20_000, max: 20_000_000 };

const limitsOf = ({ min_amount = 0, max_amount = Number.POSITIVE_INFINITY }: Channel) => [
  Math.max(min_amount, siteLimits.min),
  Math.min(max_amount, siteLimits.max),
];

const form = (site: Site, { code, kind, channels }: Gateway, player: Account, session: Session) => ({
  pgmethod: code,
  method: methods[kind],
  gateway: code,
  bank: kind === "crypto" ? ratesNow(site) : channels,
  promotion_array: offeredPromotions(),
  user_allow_promo: true,
  "user_promo_exists ": false,
  ...(kind !== "qris" && { bank_setting: siteLimits }),
  choose_bank: 0,
  is_allow_add_fundacc: false,
  deposit_token: newFormToken(session),
  appskin: "",
  user_hp: [`0${player.mobile}`, "081290000001"],
});

type Fields = Record<string, unknown>;

const isSame = (sent: unknown, given: unknown) => String(sent ?? "") === String(given ?? "");

/** What the site has against a deposit. Words and figures must come exactly as it gave them. */
const objection = ({ code, kind, channels }: Gateway, fields: Fields): string | undefined => {
  if (fields.termcondition !== "on") return "Please accept the terms.";
  if (fields.promo_event !== "0" && !isPromotionCode(fields.promo_event)) return "This promotion is over.";
  if (kind === "crypto") return undefined;
  const bank = channels.find(
    ({ bank_code, acc_code }) =>
      fields.bank_name === (code === "pay24u" ? `${bank_code}^^${acc_code}` : bank_code),
  );
  const sameTerms =
    bank &&
    fields.standard === bank.standard_code &&
    isSame(fields.min_amount, bank.min_amount) &&
    isSame(fields.max_amount, bank.max_amount);
  if (!sameTerms) return "This bank can't be used at the moment.";
  if (bank.payment_type === "VA" && fields.promo_event !== "0") return "No promotion goes with this bank.";
  if (code === "zenpay88" && bank.bank_code !== "QRIS" && !/^\d{8,15}$/.test(String(fields.acc_no)))
    return "Please enter the number that you pay from.";
  if (!/^\d{1,3}(,\d{3})*\.\d\d$/.test(String(fields.deposite_amount))) return "Please enter an amount.";
  const amount = amountOf(fields);
  const [least = 0, most = 0] = limitsOf(bank);
  if (amount < least || amount > most)
    return `Please pay between IDR ${amountText(least)} and IDR ${amountText(most)}.`;
  return amount === refusedAmount ? "The gateway has refused this amount." : undefined;
};

const amountOf = ({ deposite_amount }: Fields) => Number(String(deposite_amount).replaceAll(",", ""));

/** Ten of the first token: with crypto the player names no amount. */
const cryptoAmount = Math.round(10 * rates.usdt_trc20.Estimate_Given_Credit * 100) / 100;

/** How the answer to an order leads on to where it is paid. */
const wayOn = (c: Context, site: Site, { code, leads }: Gateway, movement: Movement): object => {
  const elsewhere = isPaidElsewhere(site);
  const address = elsewhere ? checkoutAddress(c, site, movement) : payAddress(c, movement);
  switch (leads) {
    case "popup":
      return { popup: String(elsewhere ? transferPage(site, movement) : payPage(c, movement)) };
    case "form":
      return {
        data: { popup: false, ...payForm(c, movement), ...(elsewhere && checkout(c, site, movement)) },
      };
    case "page":
      return {
        data: { popup: false, pg_url: `${new URL(c.req.url).origin}/site/api/gateway-page/${movement.id}` },
      };
    default:
      // Some write their slashes for a language that wants them marked.
      return {
        data: { popup: false, pg_url: code === "coin2pay" ? address.replaceAll("/", "\\/") : address },
      };
  }
};

export const addGateways = (backOffice: BackOffice, site: Site) => {
  backOffice.get("/account/load_deposit_form", async (c, next) => {
    const { isgateway, method } = c.req.query();
    // The form of a deposit by hand.
    if (!isgateway || isgateway === "0") return next();
    return forPlayer((_, player) => {
      const gateway = findGateway(isgateway, method);
      if (!gateway || gateway.maintenance)
        return c.json({ message: "This gateway is closed at the moment." }, 422);
      return c.json({ data: form(site, gateway, player, c.var.session) });
    })(c);
  });

  backOffice.post(
    "/gatewaystore",
    forPlayer(async (c, player) => {
      const fields = await jsonFields(c);
      const gateway = findGateway(fields.gateway_method, fields.method);
      if (!gateway || gateway.maintenance)
        return c.json({ message: "This gateway is closed at the moment." }, 422);
      const refusal = objection(gateway, fields);
      // Some say no with a status, others in words.
      if (refusal)
        return gateway.kind === "bank" ? c.json({ message: refusal }, 422) : c.json({ s: "f", m: refusal });
      const amount = gateway.kind === "crypto" ? cryptoAmount : amountOf(fields);
      const movement = recordMovement(site, player, { amount, to: "main", method: gateway.code });
      movement.paymentLink = payAddress(c, movement);
      return acceptedMoneyReply(c, amount, {
        s: "s",
        m: "Please pay now.",
        ...wayOn(c, site, gateway, movement),
      });
    }),
  );

  // The page of one gateway is asked for with the player's session.
  backOffice.get(
    "/gateway-page/:id",
    forPlayer((c, player) => {
      const movement = site.movements.find(({ id }) => String(id) === c.req.param("id"));
      if (movement?.playerId !== player.id) return c.json({ message: "Not found" }, 404);
      const sent = isPaidElsewhere(site) ? checkoutForm(c, site, movement) : payPage(c, movement);
      return c.json({ data: { html: String(sent) } });
    }),
  );
};
