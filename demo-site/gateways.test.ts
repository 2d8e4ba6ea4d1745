// @vitest-environment node
import { expect, it } from "vitest";
import { withSite } from "./withSite.ts";

const running = withSite();

const wallet = {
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

const pay = async (address: string, choice: "pay" | "cancel") =>
  (await fetch(address, { method: "POST", body: new URLSearchParams({ choice }) })).url;

it("money comes once its order is paid, and not when it is cancelled", async () => {
  const visitor = await running.loggedIn();
  const order = async () => {
    const { body } = await visitor.postJson("gatewaystore", wallet);
    return (body as { data: { pg_url: string } }).data.pg_url;
  };
  expect(await pay(await order(), "cancel")).toContain("lastDirectTransfer");
  const address = await order();
  expect((await visitor.get("getBal")).body).toEqual({ data: "1,250,000.50" });
  expect(await pay(address, "pay")).toContain("lastDirectTransfer");
  await pay(address, "pay");
  expect((await visitor.get("getBal")).body).toEqual({ data: "1,300,000.50" });
});

it.each([
  [{ deposite_amount: "50000" }, "Please enter an amount."],
  [{ deposite_amount: "19,999.00" }, "Please pay between IDR 20,000.00 and IDR 2,000,000.00."],
  [{ deposite_amount: "666,000.00" }, "The gateway has refused this amount."],
  [{ termcondition: "" }, "Please accept the terms."],
  [{ acc_no: "" }, "Please enter the number that you pay from."],
  [{ min_amount: 5 }, "This bank can't be used at the moment."],
])("refuses an order with %j", async (wrong, m) => {
  const visitor = await running.loggedIn();
  expect((await visitor.postJson("gatewaystore", { ...wallet, ...wrong })).body).toEqual({ s: "f", m });
});

it("knows a player who comes with the form of the gateway by its seal only", async () => {
  const visitor = await running.loggedIn();
  const fields = { ...wallet, gateway_method: "quickpay", method: "5", bank_name: "SUMMIT", standard: "002" };
  const { body } = await visitor.postJson("gatewaystore", { ...fields, max_amount: 10_000_000 });
  const { host, orderNo, encrypted_data } = (body as { data: Record<string, string> }).data;
  const page = async (seal = "") => (await fetch(`${host}?trans_id=${orderNo}&pay=${seal}`)).text();
  expect(await page(encodeURIComponent(encrypted_data ?? ""))).toContain("Pay IDR 50,000.00");
  expect(await page(encrypted_data)).toContain("Unknown order");
});
