/*
 * Tests the path of a gateway deposit from the raw offer to the page that opens for payment. The
 * first half builds offers with `createOffer` and checks the limits, labels, order fields and
 * phone rule derived from them. The second half passes order responses through `readPayment` and
 * `loadPayment` against a fake back office. The mocked `device` object is shared by all tests, so
 * a test that changes it has to reset it.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { platformFetch } from "~/platform/platformFetch";
import { fakeBackOffice, withStatus } from "~/testing/fakeBackOffice";
import { formatChannelName, type GatewayOffer, readGatewayOffer } from "./gatewayOffer";
import {
  amountError,
  buildOrderFields,
  getAmountLimits,
  isPhoneRequired,
  loadPayment,
  readPayment,
} from "./gatewayOrder";

/**
 * Vitest moves `vi.mock` above the imports, so the object its factory returns has to be created by
 * `vi.hoisted`. Tests change the flag on this same object, and `loadPayment` reads it anew on each
 * call.
 */
const device = vi.hoisted(() => ({ isAndroidApp: false }));
vi.mock("~/platform/device", () => device);

const bank = {
  id: 7,
  bank_name: "Dana",
  bank_code: "B1",
  standard_code: "014",
  min_amount: 10_000,
  max_amount: 5_000_000,
  acc_code: "A2",
};
/**
 * `more` replaces whole top-level fields, so a test that passes `bank` loses the default bank
 * entirely.
 */
const createOffer = (more: object) => readGatewayOffer({ method: 5, bank: [bank], ...more }) as GatewayOffer;

test("reads crypto rates from a list or an object, with all decimals", () => {
  const coin = { Token: "USDT", Network: "TRC20", Price_Deposit: 0.99875, Estimate_Given_Credit: 16327.5 };
  const rates = [{ token: "USDT", network: "TRC20", price: 0.99875, credit: 16327.5 }];
  // The key "usdt" isn't used, only the record under it. Without a `bank_name`, the record yields
  // no channel.
  expect(createOffer({ bank: { usdt: coin } })).toMatchObject({ rates, channels: [] });
  expect(createOffer({ bank: [coin] })).toMatchObject({ rates, channels: [] });
});

// In the first case each side supplies one limit: the site's minimum of 50,000 is above the
// channel's 10,000, and the channel's maximum of 5,000,000 is below the site's "10.000.000", whose
// dots separate thousands.
test.each([
  [
    "the stricter limits of the site and the channel",
    { min: 50_000, max: "10.000.000" },
    { min: 50_000, max: 5_000_000 },
  ],
  ["the limits of the channel if the site has none", undefined, { min: 10_000, max: 5_000_000 }],
])("amounts have to be within %s", (_, bank_setting, limits) => {
  const offer = createOffer({ bank_setting });
  expect(getAmountLimits(offer, offer.channels[0])).toEqual(limits);
  // Both limits are inclusive: 50,000 passes and 49,999 fails, 5,000,000 passes and 5,000,001
  // fails.
  expect(amountError(limits.min, limits)).toBeUndefined();
  expect(amountError(limits.min - 1, limits)).toBe("DepositAmountLowError");
  expect(amountError(limits.max, limits)).toBeUndefined();
  expect(amountError(limits.max + 1, limits)).toBe("DepositAmountMaxError");
});

test("without limits, accepts any amount except 0", () => {
  const limits = getAmountLimits(createOffer({ bank: [{ bank_name: "QRIS" }] }));
  expect(amountError(1, limits)).toBeUndefined();
  // Missing limits become the range from 0 to infinity, which contains 0. `amountError` therefore
  // rejects 0 before it looks at the limits.
  expect(amountError(0, limits)).toBe("tidak boleh kosong");
});

// The expected labels follow the order of `distinguishingFields`: the first field whose values all
// differ is used. "BCA" gets no brackets if the detail equals the name or if the record lacks the
// field, as with the bank that has no `payment_type`.
test.each([
  ["names", [{ bank_name: "BCA" }, { bank_name: "BNI" }], ["BCA", "BNI"]],
  ["bank codes", [{ bank_code: "BCA" }, { bank_code: "BCA2", acc_code: "A3" }], ["BCA", "BCA (BCA2)"]],
  ["account types", [{ payment_type: "VA" }, {}], ["BCA (VA)", "BCA"]],
  ["account codes", [{ acc_code: "A3" }, { acc_code: "A4" }], ["BCA (A3)", "BCA (A4)"]],
])("banks with different %s get different labels and IDs", (_, banks, labels) => {
  const { channels } = createOffer({
    bank: banks.map((one) => ({ bank_name: "BCA", bank_code: "014", ...one })),
  });
  expect(channels.map((channel) => formatChannelName(channel, channels))).toEqual(labels);
  // These records have no `id`, so their IDs differ only through the name and the distinguishing
  // fields.
  expect(channels[0]?.id).not.toBe(channels[1]?.id);
});

const commonFields = { promo_event: "0", termcondition: "on" };
/**
 * The request's `bank_name` carries the channel's `bank_code`, not its name "Dana".
 */
const paid = {
  bank_name: "B1",
  standard: "014",
  min_amount: 10_000,
  max_amount: 5_000_000,
  deposite_amount: "1,500.00",
  ...commonFields,
};

// Each order gets the same channel, amount and phone number, so the differences come from the
// gateway and method alone. For example, `acc_no` appears for "zenpay88" with method 7 but not
// with method 5.
test.each([
  ["bnipay", 5, "the amount and the bank code", { gateway_method: "bnipay", method: "5", ...paid }],
  [
    "pay24u",
    5,
    "the account code after the bank code",
    { gateway_method: "pay24u", method: "5", ...paid, bank_name: "B1^^A2" },
  ],
  [
    "zenpay88",
    7,
    "the sender's phone number",
    { gateway_method: "zenpay88", method: "7", ...paid, acc_no: "0812" },
  ],
  ["zenpay88", 5, "no phone number", { gateway_method: "zenpay88", method: "5", ...paid }],
  ["coin2pay", 8, "no amount and no bank code", { gateway_method: "coin2pay", method: "8", ...commonFields }],
])("an order with the gateway %s and method %i contains %s", (gateway, method, _, fields) => {
  const offer = createOffer({ method });
  const [channel] = offer.channels;
  const order = { gateway, method, offer, channel, amount: 1500, phone: "0812", termsAccepted: true };
  expect(buildOrderFields(order)).toEqual(fields);
  expect(buildOrderFields({ ...order, promotion: "P1" }).promo_event).toBe("P1");
});

test("a missing bank code is sent as an empty text before the account code", () => {
  // A default value in destructuring replaces only undefined, so null gets past it. `join` then
  // writes the missing code as an empty text, which keeps the account code in second place.
  const offer = createOffer({ bank: [{ ...bank, bank_code: null }] });
  const order = { gateway: "pay24u", method: 5, offer, phone: "", termsAccepted: true };
  expect(buildOrderFields({ ...order, channel: offer.channels[0] })).toHaveProperty("bank_name", "^^A2");
});

test("a crypto order has no bank fields, even if the form has no `method`", () => {
  const order = { gateway: "coin2pay", method: 8, phone: "", termsAccepted: true };
  const fields = { gateway_method: "coin2pay", method: "8", ...commonFields };
  // The empty `method` of the offer falls back to the order's own 8. The bank fields are left out
  // because of that number too, although this offer contains a bank.
  expect(buildOrderFields({ ...order, offer: createOffer({ method: null }) })).toEqual(fields);
});

// Each "doesn't ask" row changes one condition of the first row: the bank, the number of saved
// phones, the method or the gateway.
test.each([
  ["asks", "zenpay88", 7, "Dana", 1, true],
  ["doesn't ask", "zenpay88", 7, "Qris", 1, false],
  ["doesn't ask", "zenpay88", 7, "Dana", 0, false],
  ["doesn't ask", "zenpay88", 5, "Dana", 1, false],
  ["doesn't ask", "jmpay", 7, "Dana", 1, false],
])(
  "%s for the sender's phone number (gateway %s, method %i, bank %s, saved numbers: %i)",
  (_, gateway, method, name, phoneCount, expected) => {
    const offer = createOffer({
      method,
      bank: [{ bank_name: name }],
      userhp: Array(phoneCount).fill("0812"),
    });
    expect(isPhoneRequired(gateway, offer, offer.channels[0])).toBe(expected);
  },
);

const office = fakeBackOffice();
/**
 * Runs the same two steps as the form does after an accepted order. The result is undefined if the
 * first step finds no page.
 */
const resolvePayment = async (result: object, gateway = "shop") => {
  const payment = readPayment({ s: "s", ...result }, gateway);
  return payment && loadPayment(payment);
};

test("requests the site's payment URLs with session headers, and other URLs without them and only on Android", async () => {
  office.responses["pay/7"] = { data: { html: "<p>Pay" } };
  const [own, foreign] = ["https://office.example/pay/7", "https://bank.example/pay/7"];
  // The slashes are escaped as in some JSON, and `readPayment` has to remove the backslashes
  // before the URL can be recognised as the site's own.
  expect(await resolvePayment({ data: { pg_url: own.replaceAll("/", "\\/") } })).toMatchObject({
    page: "<p>Pay",
  });
  // In a browser, this URL isn't requested, because it may be single-use.
  expect(await resolvePayment({ data: { pg_url: foreign } })).toMatchObject({ page: foreign });
  expect(office.requests()).toHaveLength(1);
  device.isAndroidApp = true;
  // Resets the flag even if an expectation below fails, so that later tests run as in a browser
  // again.
  onTestFinished(() => void Object.assign(device, { isAndroidApp: false }));
  expect(await resolvePayment({ data: { pg_url: foreign } })).toMatchObject({ page: "<p>Pay" });
  const [toOwn, toForeign] = office.requests("pay/7");
  expect([toOwn?.url, toForeign?.url]).toEqual([own, foreign]);
  expect(toOwn?.headers).toHaveProperty("x-api-key");
  expect(toForeign?.headers).toBeUndefined();
  // The URL may have been single-use, so the player continues at the target of the redirect.
  for (const url of [own, foreign]) {
    vi.mocked(platformFetch).mockResolvedValueOnce({ status: 302, body: "", redirectTo: `${foreign}/order` });
    expect(await resolvePayment({ data: { pg_url: url } })).toMatchObject({ page: `${foreign}/order` });
    expect(vi.mocked(platformFetch).mock.lastCall?.[0]).toMatchObject({ manualRedirect: true });
    // A redirect to an app has no http(s) target, so the original URL is opened instead.
    vi.mocked(platformFetch).mockResolvedValueOnce({ status: 302, body: "", redirectTo: "" });
    // An empty `redirectTo` isn't nullish, so the body isn't parsed. `loadPayment` then finds no
    // new page and keeps the original URL.
    expect(await resolvePayment({ data: { pg_url: url } })).toMatchObject({ page: url });
  }
});

test("opens the payment URL itself if it returns no page, but rejects if the back office returns an error", async () => {
  const foreign = { page: "https://bank.example/pay", gateway: "shop", exitUrls: [] };
  expect(await resolvePayment({ data: { pg_url: foreign.page } })).toEqual(foreign);
  // This URL redirects to another server, so the browser gets no response.
  const redirect = "https://office.example/pay/7";
  expect(await resolvePayment({ data: { pg_url: redirect } })).toMatchObject({ page: redirect });
  office.responses["pay/8"] = withStatus(500);
  // Only a `NetworkError` falls back to the URL itself. Other errors pass through to the form,
  // which catches them and shows that the payment waits.
  await expect(resolvePayment({ data: { pg_url: "https://office.example/pay/8" } })).rejects.toThrow();
});

test("doesn't request payment pages that need the device's browser", async () => {
  const page = "https://office.example/pay/9";
  // The URL belongs to the back office and would be requested for the gateway "shop", so only the
  // gateway's name prevents it here.
  expect(await resolvePayment({ data: { pg_url: page } }, "QiangWei2")).toMatchObject({ page });
  expect(office.requests()).toEqual([]);
});

test("builds the payment URL from `host` and the order, and reads the exit URLs from the form", async () => {
  const form =
    '<form><input name="FailedURI" value="https://x/no"><input name="SuccessURI" value="https://x/yes">';
  const data = { pg_url: form, host: "https://bank.example/in", orderNo: "7", encrypted_data: "a+b/c=" };
  // `host`, order number and encrypted data take precedence over `pg_url`, which then only
  // supplies the exit URLs. The data has to be encoded, because a plain "+" in a query can be read
  // as a space.
  expect(await resolvePayment({ data })).toMatchObject({
    page: "https://bank.example/in?trans_id=7&pay=a%2Bb%2Fc%3D",
    exitUrls: ["https://x/no", "https://x/yes"],
  });
});

test("uses the payment page in `popup`, and returns no payment if the response contains no page", async () => {
  expect(await resolvePayment({ popup: "<p>Scan", data: { popup: true } })).toMatchObject({
    page: "<p>Scan",
  });
  // The flag inside `data` isn't a page. Only the top-level `popup` is read as one.
  expect(await resolvePayment({ data: { popup: true } })).toBeUndefined();
});
