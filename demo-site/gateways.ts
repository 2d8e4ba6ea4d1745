/*
 * Offers payment gateways for deposits, checks the orders placed with them and leads the player to
 * a payment page. The same tables of gateways and channels feed the deposit form and the
 * validation, since an order has to send back what the form gave out. A valid order is recorded as
 * a transaction to the main wallet, and its payment page reaches the client in the way its gateway
 * prescribes. Placing an order doesn't credit the money: the balance changes only after the
 * payment.
 */
import type { Context } from "hono";
import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { toImageName } from "./catalogue.ts";
import { getOfferedPromotions, isPromotionCode } from "./depositPromotions.ts";
import {
  createCheckout,
  getCheckoutUrl,
  renderCheckoutForm,
  renderTransferPage,
  usesExternalGateway,
} from "./externalGateway.ts";
import { createFormToken } from "./formToken.ts";
import { formatAmount, recordTransaction } from "./money.ts";
import { refusedAmount, sendMoneyResponse } from "./moneyErrors.ts";
import { createPaymentForm, getPaymentUrl, renderPaymentPage } from "./paymentPage.ts";
import { readJson } from "./requestBody.ts";
import { requirePlayer, type Session } from "./sessions.ts";
import type { Site } from "./site.ts";
import type { Transaction } from "./transactions.ts";

/** Numbers of the payment methods in requests and responses. */
const methods = { bank: 5, ewallet: 7, crypto: 8, qris: 9 };
type Kind = keyof typeof methods;

/**
 * The deposit form sends channels to the client as they are, so these field names are part of the
 * response. An order carries the `bank_code` in its field `bank_name`.
 */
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
  /** Format in which the client gets the payment page: a URL, another request, the parts of a URL, or HTML. */
  pageDelivery: "address" | "page" | "form" | "popup";
  channels: Channel[];
  maintenance?: boolean;
};

/**
 * Derives the codes from ID and name: 9 and "Lotus Bank Virtual Account" give the bank code
 * "LOTUS", the standard code "009" and the account code "A9". A limit left out stays `undefined`
 * and is missing from the JSON.
 */
const createChannel = (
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

/**
 * Channel IDs aren't unique across gateways: 14 occurs twice. A channel therefore has to be looked
 * up within its gateway. The crypto gateway has no channels, as its form shows rates instead.
 */
const gateways: Gateway[] = [
  {
    code: "pay24u",
    kind: "bank",
    pageDelivery: "page",
    channels: [
      createChannel(14, "Ocean Bank", [10_000, 5_000_000]),
      createChannel(8, "Monsoon Bank", [100_000, 50_000_000]),
      createChannel(9, "Lotus Bank Virtual Account", [20_000, 2_000_000], "VA"),
    ],
  },
  {
    code: "quickpay",
    kind: "bank",
    pageDelivery: "form",
    channels: [createChannel(2, "Summit Bank", [10_000, 10_000_000])],
  },
  {
    code: "qiangwei",
    kind: "bank",
    pageDelivery: "address",
    channels: [createChannel(22, "Coral Bank", [10_000, 1_000_000])],
  },
  {
    code: "banklink",
    kind: "bank",
    pageDelivery: "address",
    channels: [createChannel(14, "Ocean Bank", [10_000, 5_000_000])],
    maintenance: true,
  },
  {
    code: "zenpay88",
    kind: "ewallet",
    pageDelivery: "address",
    channels: [
      createChannel(61, "Kita Pay", [10_000, 2_000_000]),
      createChannel(62, "Senja Pay", [10_000, 10_000_000]),
      createChannel(63, "QRIS", [10_000, 10_000_000]),
    ],
  },
  { code: "jmpay", kind: "qris", pageDelivery: "popup", channels: [createChannel(71, "QRIS", [15_000])] },
  { code: "coin2pay", kind: "crypto", pageDelivery: "address", channels: [] },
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

/**
 * Builds new objects, so the shared table keeps its values while the site's setting replaces a
 * single rate in the response.
 */
const getCurrentRates = ({ settings }: Site) => ({
  ...rates,
  usdt_trc20: { ...rates.usdt_trc20, Estimate_Given_Credit: Number(settings.rate) },
});

/**
 * Crypto has no channels to take codes from, so the tokens of the rates stand in: "USDT" and
 * "IDRT".
 */
const getBankCodes = ({ kind, channels }: Gateway) =>
  kind === "crypto"
    ? Object.values(rates).map(({ Token }) => Token)
    : channels.map(({ bank_code }) => bank_code);

/** Creates "gateways_lists" of the deposit options. */
export const createGatewayLists = () =>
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
          // One gateway has no `method`. The client then uses the key of the gateway's list as the method.
          method: gateway.code === "zenpay88" ? undefined : kind,
          banklist: { [kind]: getBankCodes(gateway) },
        })),
    ]),
  );

/** Returns "pg_logos", the image name of each channel. */
export const getChannelLogos = () =>
  Object.fromEntries([
    ...gateways.flatMap(getBankCodes).map((code) => [code, code.toLowerCase()]),
    ...gateways
      .flatMap(({ channels }) => channels)
      .map(({ bank_code, bank_name }) => [bank_code, toImageName(bank_name.replace(" Virtual Account", ""))]),
  ]);

/**
 * Code and method have to belong together: "zenpay88" is found with 7 or "7", but not with 5.
 */
const findGateway = (code: unknown, method: unknown) =>
  gateways.find((gateway) => gateway.code === code && methods[gateway.kind] === Number(method));

/**
 * Limits for all channels, in addition to each channel's own limits. The deposit form for QRIS contains only the
 * channel's limits.
 */
const siteLimits = { min: 20_000, max: 20_000_000 };

/**
 * The narrower limit wins on either side. 10,000 to 2,000,000 becomes 20,000 to 2,000,000, and
 * 100,000 to 50,000,000 becomes 100,000 to 20,000,000. The defaults leave a channel without limits
 * to the site's.
 */
const getLimits = ({ min_amount = 0, max_amount = Number.POSITIVE_INFINITY }: Channel) => [
  Math.max(min_amount, siteLimits.min),
  Math.min(max_amount, siteLimits.max),
];

/**
 * Building a form has a side effect on the session: its new token replaces that of a form opened
 * before.
 */
const createDepositForm = (
  site: Site,
  { code, kind, channels }: Gateway,
  player: Account,
  session: Session,
) => ({
  pgmethod: code,
  method: methods[kind],
  gateway: code,
  bank: kind === "crypto" ? getCurrentRates(site) : channels,
  promotion_array: getOfferedPromotions(),
  user_allow_promo: true,
  "user_promo_exists ": false,
  ...(kind !== "qris" && { bank_setting: siteLimits }),
  choose_bank: 0,
  is_allow_add_fundacc: false,
  deposit_token: createFormToken(session),
  appskin: "",
  user_hp: [`0${player.mobile}`, "081290000001"],
});

type Fields = Record<string, unknown>;

/**
 * One gateway expects the bank code joined with the account code, as in "OCEAN^^A14"; the others
 * expect "OCEAN" alone.
 */
const findChannel = ({ code, channels }: Gateway, { bank_name }: Fields) =>
  channels.find(
    ({ bank_code, acc_code }) => bank_name === (code === "pay24u" ? `${bank_code}^^${acc_code}` : bank_code),
  );

/**
 * Treats 10000 and "10000" as equal, and a missing value like an empty one, so a channel without a
 * maximum matches an order that omits it or sends it empty.
 */
const isSameValue = (sent: unknown, expected: unknown) => String(sent ?? "") === String(expected ?? "");

/**
 * Returns the validation error of an order. Except for crypto, an order has to repeat the bank's codes and limits from
 * the deposit form.
 */
const validateOrder = (gateway: Gateway, fields: Fields): string | undefined => {
  const { code, kind } = gateway;
  if (fields.termcondition !== "on") return "Please accept the terms.";
  if (fields.promo_event !== "0" && !isPromotionCode(fields.promo_event)) return "This promotion is over.";
  // Crypto orders end here, because they have neither a channel nor an amount that the checks
  // below could look at.
  if (kind === "crypto") return undefined;
  const bank = findChannel(gateway, fields);
  // An unknown bank makes this falsy as well. Once the next line has returned for such orders,
  // `bank` is known to be defined.
  const isUnchanged =
    bank &&
    fields.standard === bank.standard_code &&
    isSameValue(fields.min_amount, bank.min_amount) &&
    isSameValue(fields.max_amount, bank.max_amount);
  if (!isUnchanged) return "This bank can't be used at the moment.";
  if (bank.payment_type === "VA" && fields.promo_event !== "0") return "No promotion goes with this bank.";
  if (code === "zenpay88" && bank.bank_code !== "QRIS" && !/^\d{8,15}$/.test(String(fields.acc_no)))
    return "Please enter the number that you pay from.";
  // Requires grouped thousands and two decimals: "50,000.00" passes, "50000" and "50,000.0" don't.
  // This also guarantees that `parseAmount` gets a number it can read.
  if (!/^\d{1,3}(,\d{3})*\.\d\d$/.test(String(fields.deposite_amount))) return "Please enter an amount.";
  const amount = parseAmount(fields);
  // `getLimits` returns two numbers in each case; the defaults never take effect. Both limits are
  // inclusive, so exactly 20,000.00 is accepted.
  const [min = 0, max = 0] = getLimits(bank);
  if (amount < min || amount > max)
    return `Please pay between IDR ${formatAmount(min)} and IDR ${formatAmount(max)}.`;
  return amount === refusedAmount ? "The gateway has refused this amount." : undefined;
};

/**
 * Removes all commas, since larger amounts have several: "1,000,000.00" becomes 1000000. Anything
 * that isn't a number would give `NaN`, so an order has to be validated first.
 */
const parseAmount = ({ deposite_amount }: Fields) => Number(String(deposite_amount).replaceAll(",", ""));

/** Players don't enter an amount for crypto deposits, so each of these deposits is worth ten USDT. */
const cryptoAmount = Math.round(10 * rates.usdt_trc20.Estimate_Given_Credit * 100) / 100;

/** Response fields that lead the client to the payment page. */
const createPaymentPageFields = (
  c: Context,
  site: Site,
  { code, pageDelivery }: Gateway,
  transaction: Transaction,
): object => {
  const isExternal = usesExternalGateway(site);
  const url = isExternal ? getCheckoutUrl(c, site, transaction) : getPaymentUrl(c, transaction);
  switch (pageDelivery) {
    // The popup's HTML is a field of its own beside "s" and "m", while the other deliveries put
    // theirs inside "data".
    case "popup":
      return {
        popup: String(isExternal ? renderTransferPage(site, transaction) : renderPaymentPage(c, transaction)),
      };
    // Spreading `false` adds nothing, so without an external gateway only the form's own fields
    // remain. With one, the checkout's fields come last and override those of the same name.
    case "form":
      return {
        data: {
          popup: false,
          ...createPaymentForm(c, transaction),
          ...(isExternal && createCheckout(c, site, transaction)),
        },
      };
    // This URL doesn't show the page itself. It leads to the endpoint "/gateway-page/:id" below,
    // which returns the HTML within JSON.
    case "page":
      return {
        data: {
          popup: false,
          pg_url: `${new URL(c.req.url).origin}/site/api/gateway-page/${transaction.id}`,
        },
      };
    default:
      // Some gateways escape the slashes of the URL.
      return {
        data: { popup: false, pg_url: code === "coin2pay" ? url.replaceAll("/", "\\/") : url },
      };
  }
};

export const addGatewayEndpoints = (backOffice: BackOffice, site: Site) => {
  // Has to be registered before the handler of manual deposits on the same path, as handlers run
  // in the order of their registration.
  backOffice.get("/account/load_deposit_form", async (c, next) => {
    const { isgateway, method } = c.req.query();
    // Without a gateway in the request, the next handler returns the form for manual deposits.
    if (!isgateway || isgateway === "0") return next();
    // `requirePlayer` creates a handler, which is called at once with this request. The login is
    // thus checked here only if a gateway is named.
    return requirePlayer((_, player) => {
      const gateway = findGateway(isgateway, method);
      if (!gateway || gateway.maintenance)
        return c.json({ message: "This gateway is closed at the moment." }, 422);
      return c.json({ data: createDepositForm(site, gateway, player, c.var.session) });
    })(c);
  });

  backOffice.post(
    "/gatewaystore",
    requirePlayer(async (c, player) => {
      const fields = await readJson(c);
      const gateway = findGateway(fields.gateway_method, fields.method);
      // Repeats the form's check, because an order can arrive without a form having been loaded,
      // or after the gateway was closed. Gateways under maintenance still appear in the lists,
      // marked by a flag.
      if (!gateway || gateway.maintenance)
        return c.json({ message: "This gateway is closed at the moment." }, 422);
      const error = validateOrder(gateway, fields);
      // Some gateways refuse an order with an HTTP error status, others only with a message.
      if (error)
        return gateway.kind === "bank" ? c.json({ message: error }, 422) : c.json({ s: "f", m: error });
      // Parsing relies on the validation above. A crypto order gets the fixed amount instead: 10 ×
      // 16,327.564125, rounded to 163,275.64.
      const amount = gateway.kind === "crypto" ? cryptoAmount : parseAmount(fields);
      const transaction = recordTransaction(site, player, {
        amount,
        to: "main",
        method: gateway.code,
        channel: findChannel(gateway, fields)?.bank_name,
      });
      // Set only now because the URL is made from the recorded transaction.
      transaction.paymentUrl = getPaymentUrl(c, transaction);
      return sendMoneyResponse(c, amount, {
        s: "s",
        m: "Please pay now.",
        ...createPaymentPageFields(c, site, gateway, transaction),
      });
    }),
  );

  // One gateway sends its payment page in the response to a separate request, which requires the player's session.
  backOffice.get(
    "/gateway-page/:id",
    requirePlayer((c, player) => {
      // The ID in the path is text, so the transaction's ID is converted before the comparison.
      const transaction = site.transactions.find(({ id }) => String(id) === c.req.param("id"));
      // An unknown order and one of another player get the same answer, so the response doesn't
      // reveal that an order exists.
      if (transaction?.playerId !== player.id) return c.json({ message: "Not found" }, 404);
      const page = usesExternalGateway(site)
        ? renderCheckoutForm(c, site, transaction)
        : renderPaymentPage(c, transaction);
      return c.json({ data: { html: String(page) } });
    }),
  );
};
