import { expect, onTestFinished, test, vi } from "vitest";
import { platformFetch } from "~/platform/platformFetch";
import { fakeBackOffice, withStatus } from "~/testing/fakeBackOffice";
import { channelLabel, type GatewayOffer, readGatewayOffer } from "./gatewayOffer";
import {
  amountFault,
  amountLimits,
  isPhoneAsked,
  loadPayment,
  orderFields,
  readPayment,
} from "./gatewayOrder";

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
const offerOf = (more: object) => readGatewayOffer({ method: 5, bank: [bank], ...more }) as GatewayOffer;

test("coins may come as a list or an object, and fractions stay whole", () => {
  const coin = { Token: "USDT", Network: "TRC20", Price_Deposit: 0.99875, Estimate_Given_Credit: 16327.5 };
  const rates = [{ token: "USDT", network: "TRC20", price: 0.99875, credit: 16327.5 }];
  expect(offerOf({ bank: { usdt: coin } })).toMatchObject({ rates, channels: [] });
  expect(offerOf({ bank: [coin] })).toMatchObject({ rates, channels: [] });
});

test.each([
  ["the narrower of both", { min: 50_000, max: "10.000.000" }, { min: 50_000, max: 5_000_000 }],
  ["the channel's alone", undefined, { min: 10_000, max: 5_000_000 }],
])("limits: %s", (_, bank_setting, limits) => {
  const offer = offerOf({ bank_setting });
  expect(amountLimits(offer, offer.channels[0])).toEqual(limits);
  expect(amountFault(limits.min, limits)).toBeUndefined();
  expect(amountFault(limits.min - 1, limits)).toBe("DepositAmountLowError");
  expect(amountFault(limits.max, limits)).toBeUndefined();
  expect(amountFault(limits.max + 1, limits)).toBe("DepositAmountMaxError");
});

test("nobody's limit lets any amount pass, but not none", () => {
  const limits = amountLimits(offerOf({ bank: [{ bank_name: "QRIS" }] }));
  expect(amountFault(1, limits)).toBeUndefined();
  expect(amountFault(0, limits)).toBe("tidak boleh kosong");
});

test.each([
  ["their names", [{ bank_name: "BCA" }, { bank_name: "BNI" }], ["BCA", "BNI"]],
  ["their codes", [{ bank_code: "BCA" }, { bank_code: "BCA2", acc_code: "A3" }], ["BCA", "BCA (BCA2)"]],
  ["the kind of account", [{ payment_type: "VA" }, {}], ["BCA (VA)", "BCA"]],
  ["the account", [{ acc_code: "A3" }, { acc_code: "A4" }], ["BCA (A3)", "BCA (A4)"]],
])("the player tells banks apart by %s, and each can be chosen", (_, banks, labels) => {
  const { channels } = offerOf({
    bank: banks.map((one) => ({ bank_name: "BCA", bank_code: "014", ...one })),
  });
  expect(channels.map((channel) => channelLabel(channel, channels))).toEqual(labels);
  expect(channels[0]?.id).not.toBe(channels[1]?.id);
});

const ends = { promo_event: "0", termcondition: "on" };
const paid = {
  bank_name: "B1",
  standard: "014",
  min_amount: 10_000,
  max_amount: 5_000_000,
  deposite_amount: "1,500.00",
  ...ends,
};

test.each([
  ["bnipay", 5, { gateway_method: "bnipay", method: "5", ...paid }],
  ["pay24u", 5, { gateway_method: "pay24u", method: "5", ...paid, bank_name: "B1^^A2" }],
  ["zenpay88", 7, { gateway_method: "zenpay88", method: "7", ...paid, acc_no: "0812" }],
  ["zenpay88", 5, { gateway_method: "zenpay88", method: "5", ...paid }],
  ["coin2pay", 8, { gateway_method: "coin2pay", method: "8", ...ends }],
])("order at %s, method %i", (gateway, method, fields) => {
  const offer = offerOf({ method });
  const [channel] = offer.channels;
  const order = { gateway, method, offer, channel, amount: 1500, phone: "0812", termsAccepted: true };
  expect(orderFields(order)).toEqual(fields);
  expect(orderFields({ ...order, promotion: "P1" }).promo_event).toBe("P1");
});

test("a code that the site has left empty stays empty", () => {
  const offer = offerOf({ bank: [{ ...bank, bank_code: null }] });
  const order = { gateway: "pay24u", method: 5, offer, phone: "", termsAccepted: true };
  expect(orderFields({ ...order, channel: offer.channels[0] })).toHaveProperty("bank_name", "^^A2");
});

test("an order for coins is the short one, also where the form doesn't say what it is for", () => {
  const order = { gateway: "coin2pay", method: 8, phone: "", termsAccepted: true };
  const fields = { gateway_method: "coin2pay", method: "8", ...ends };
  expect(orderFields({ ...order, offer: offerOf({ method: null }) })).toEqual(fields);
});

test.each([
  ["zenpay88", 7, "Dana", ["0812"], true],
  ["zenpay88", 7, "Qris", ["0812"], false],
  ["zenpay88", 7, "Dana", [], false],
  ["zenpay88", 5, "Dana", ["0812"], false],
  ["jmpay", 7, "Dana", ["0812"], false],
])(
  "%s, method %i, %s, known numbers %j: asks for the sender's: %s",
  (gateway, method, name, phones, asked) => {
    const offer = offerOf({ method, bank: [{ bank_name: name }], userhp: phones });
    expect(isPhoneAsked(gateway, offer, offer.channels[0])).toBe(asked);
  },
);

const office = fakeBackOffice();
const way = async (answer: object, gateway = "shop") => {
  const payment = readPayment({ s: "s", ...answer }, gateway);
  return payment && loadPayment(payment);
};

test("an address of the site is asked for with the session, any other without, and only on Android", async () => {
  office.answers["pay/7"] = { data: { html: "<p>Pay" } };
  const [own, foreign] = ["https://office.example/pay/7", "https://bank.example/pay/7"];
  expect(await way({ data: { pg_url: own.replaceAll("/", "\\/") } })).toMatchObject({ page: "<p>Pay" });
  // A foreign page may be good for one look: the player's.
  expect(await way({ data: { pg_url: foreign } })).toMatchObject({ page: foreign });
  expect(office.requests()).toHaveLength(1);
  device.isAndroidApp = true;
  onTestFinished(() => void Object.assign(device, { isAndroidApp: false }));
  expect(await way({ data: { pg_url: foreign } })).toMatchObject({ page: "<p>Pay" });
  const [toOwn, toForeign] = office.requests("pay/7");
  expect([toOwn?.address, toForeign?.address]).toEqual([own, foreign]);
  expect(toOwn?.headers).toHaveProperty("x-api-key");
  expect(toForeign?.headers).toBeUndefined();
  // This look was the only one: the player goes on from there.
  for (const address of [own, foreign]) {
    vi.mocked(platformFetch).mockResolvedValueOnce({ status: 302, body: "", redirectTo: `${foreign}/order` });
    expect(await way({ data: { pg_url: address } })).toMatchObject({ page: `${foreign}/order` });
    expect(vi.mocked(platformFetch).mock.lastCall?.[0]).toMatchObject({ manualRedirect: true });
    // An app opens from the window only.
    vi.mocked(platformFetch).mockResolvedValueOnce({ status: 302, body: "", redirectTo: "" });
    expect(await way({ data: { pg_url: address } })).toMatchObject({ page: address });
  }
});

test("without a page in the reply the address itself is the page; one of the site mustn't fail", async () => {
  const foreign = { page: "https://bank.example/pay", gateway: "shop", ends: [] };
  expect(await way({ data: { pg_url: foreign.page } })).toEqual(foreign);
  // This address leads on to another server: no answer comes.
  const leadsOn = "https://office.example/pay/7";
  expect(await way({ data: { pg_url: leadsOn } })).toMatchObject({ page: leadsOn });
  office.answers["pay/8"] = withStatus(500);
  await expect(way({ data: { pg_url: "https://office.example/pay/8" } })).rejects.toThrow();
});

test("pages that only the device's browser shows aren't asked for", async () => {
  const page = "https://office.example/pay/9";
  expect(await way({ data: { pg_url: page } }, "QiangWei2")).toMatchObject({ page });
  expect(office.requests()).toEqual([]);
});

test("a form of the gateway's own becomes an address; it names where the payment ends", async () => {
  const form =
    '<form><input name="FailedURI" value="https://x/no"><input name="SuccessURI" value="https://x/yes">';
  const data = { pg_url: form, host: "https://bank.example/in", orderNo: "7", encrypted_data: "a+b/c=" };
  expect(await way({ data })).toMatchObject({
    page: "https://bank.example/in?trans_id=7&pay=a%2Bb%2Fc%3D",
    ends: ["https://x/no", "https://x/yes"],
  });
});

test("a page in the answer itself, or no way on", async () => {
  expect(await way({ popup: "<p>Scan", data: { popup: true } })).toMatchObject({ page: "<p>Scan" });
  expect(await way({ data: { popup: true } })).toBeUndefined();
});
