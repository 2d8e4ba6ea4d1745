// @vitest-environment node
import { expect, it } from "vitest";
import type { SiteVisitor } from "./visitor.ts";
import { withSite } from "./withSite.ts";

const running = withSite();

const ownAccount = "64f1acc00000001234567001";
const fromBank = {
  deposite_amount: "100000",
  bank_name: "64f1ba0000000000000000a1",
  ref_no: "",
  bank_user_id: ownAccount,
  deposite_method: "5",
  termcondition: "on",
};

const newToken = async (visitor: SiteVisitor) => {
  const { body } = await visitor.get("account/load_deposit_form?isgateway=0&method=5&provider=1");
  return (body as { data: { deposit_token: string } }).data.deposit_token;
};

const deposit = async (visitor: SiteVisitor, more: Record<string, string> = {}) =>
  visitor.postForm("deposits_store", { ...fromBank, deposit_token: await newToken(visitor), ...more });

it("takes one deposit at a time, each with a form of its own, and adds it once it is decided", async () => {
  const visitor = await running.loggedIn();
  const token = await newToken(visitor);
  expect((await deposit(visitor, { deposit_token: token })).status).toBe(422);
  expect((await deposit(visitor, { promo_event: "DAILY5" })).status).toBe(200);
  expect((await visitor.get("getTransStatus")).body).toMatchObject({
    data: { amount: "100,000.00", status: true },
  });
  expect((await deposit(visitor)).status).toBe(422);
  await fetch(`${running.address}/site/demo?decide`);
  expect((await visitor.get("getBal")).body).toEqual({ data: "1,350,000.50" });
  expect((await visitor.get("getTransStatus")).body).toEqual({ data: { status: false } });
});

it.each([
  ["deposite_amount", { deposite_amount: "49999" }],
  ["deposite_amount", { deposite_amount: "666000" }],
  ["deposite_amount", { deposite_amount: "100,000" }],
  ["bank_user_id", { bank_user_id: "0" }],
  ["promo_event", { promo_event: "EXPIRED" }],
  [
    "ref_no",
    { deposite_method: "7", bank_name: "64f1ba0000000000000000b1", bank_user_id: "0", ref_no: "1234" },
  ],
  [
    "bank_name",
    {
      deposite_method: "6",
      bank_name: "64f1ba0000000000000000c2",
      bank_user_id: "0",
      deposit_type: "0",
      ref_no: "12345",
    },
  ],
])("refuses a deposit for its %s: %j", async (field, wrong) => {
  const { status, body } = await deposit(await running.loggedIn(), wrong as Record<string, string>);
  expect(status).toBe(422);
  expect(Object.keys((body as { errors: object }).errors)).toEqual([field]);
});

it("carries out 777000, but nobody can read the answer", async () => {
  const visitor = await running.loggedIn();
  expect((await deposit(visitor, { deposite_amount: "777000" })).body).toEqual(expect.any(String));
  expect((await visitor.get("getTransStatus")).body).toMatchObject({ data: { amount: "777,000.00" } });
});
