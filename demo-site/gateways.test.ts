// @vitest-environment node
import { expect, it } from "vitest";
import { startTestServer } from "./testServer.ts";

const server = startTestServer();

/**
 * A valid order, which repeats the codes and limits of the channel "Kita Pay" exactly. The tests
 * below change single fields of it.
 */
const eWalletOrder = {
  gateway_method: "zenpay88",
  method: "7",
  bank_name: "KITA",
  standard: "061",
  min_amount: 10_000,
  max_amount: 2_000_000,
  deposite_amount: "50,000.00",
  promo_event: "0",
  termcondition: "on",
  acc_no: "081290000001",
};

/**
 * `fetch` follows redirects, so the returned URL is the address at which the player ends up after
 * the choice.
 */
const submitChoice = async (paymentUrl: string, choice: "pay" | "cancel") =>
  (await fetch(paymentUrl, { method: "POST", body: new URLSearchParams({ choice }) })).url;

it("adds a gateway deposit to the balance once after its payment, and not at all if it's cancelled", async () => {
  const client = await server.logIn();
  const createOrder = async () => {
    const { body } = await client.postJson("gatewaystore", eWalletOrder);
    return (body as { data: { pg_url: string } }).data.pg_url;
  };
  expect(await submitChoice(await createOrder(), "cancel")).toContain("lastDirectTransfer");
  const paymentUrl = await createOrder();
  // Neither the cancelled order nor the open one has changed the balance.
  expect((await client.get("getBal")).body).toEqual({ data: "1,250,000.50" });
  expect(await submitChoice(paymentUrl, "pay")).toContain("lastDirectTransfer");
  // Paying the same order again has to be without effect: the balance below is 1,300,000.50, not
  // 1,350,000.50.
  await submitChoice(paymentUrl, "pay");
  expect((await client.get("getBal")).body).toEqual({ data: "1,300,000.50" });
});

// Each row spoils one field, so that the order fails at the check in question. The least amount is
// 20,000 although the channel allows 10,000, because the site's own limit is higher.
it.each([
  ["an amount without decimals", "Please enter an amount.", { deposite_amount: "50000" }],
  [
    "an amount below the minimum",
    "Please pay between IDR 20,000.00 and IDR 2,000,000.00.",
    { deposite_amount: "19,999.00" },
  ],
  ["the amount 666000", "The gateway has refused this amount.", { deposite_amount: "666,000.00" }],
  ["terms that aren't accepted", "Please accept the terms.", { termcondition: "" }],
  ["no phone number", "Please enter the number that you pay from.", { acc_no: "" }],
  ["a minimum that isn't the bank's", "This bank can't be used at the moment.", { min_amount: 5 }],
])("a gateway order with %s is refused with the message %j", async (_, m, fields) => {
  const client = await server.logIn();
  expect((await client.postJson("gatewaystore", { ...eWalletOrder, ...fields })).body).toEqual({ s: "f", m });
});

it("shows the payment page only if the signature in its URL is percent-encoded", async () => {
  const client = await server.logIn();
  const fields = {
    ...eWalletOrder,
    gateway_method: "quickpay",
    method: "5",
    bank_name: "SUMMIT",
    standard: "002",
  };
  // This channel has a higher maximum than the e-wallet's, and an order with the wrong one would
  // be refused before any payment page exists.
  const { body } = await client.postJson("gatewaystore", { ...fields, max_amount: 10_000_000 });
  const { host, orderNo, encrypted_data } = (body as { data: Record<string, string> }).data;
  const loadPage = async (signature = "") =>
    (await fetch(`${host}?trans_id=${orderNo}&pay=${signature}`)).text();
  expect(await loadPage(encodeURIComponent(encrypted_data ?? ""))).toContain("Pay IDR 50,000.00");
  // This relies on the signature containing a character that a query changes, such as "+", which
  // is read as a space.
  expect(await loadPage(encrypted_data)).toContain("Unknown order");
});
