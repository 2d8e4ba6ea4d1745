// @vitest-environment node
import { expect, it } from "vitest";
import type { SiteVisitor } from "./visitor.ts";
import { withSite } from "./withSite.ts";

const running = withSite();

type Form = {
  data: { withdraw_token: string; user_banks: Record<number, Record<string, { status: number }>> };
};

const openForm = async (visitor: SiteVisitor) => (await visitor.get("account/withdrawal")).body as Form;

const withdrawal = async (
  visitor: SiteVisitor,
  sent: { withdraw_token?: string; [field: string]: unknown },
) => {
  const withdraw_token = sent.withdraw_token ?? (await openForm(visitor)).data.withdraw_token;
  const { id } = running.site.accounts[0]?.receivingAccounts[0] ?? {};
  const usual = { withdrawType: "existing", user_acc_id: id, wallet_type: "game", amount: "100000" };
  return visitor.postJson("withdraw-submit", { ...usual, ...sent, withdraw_token });
};

const balance = async (visitor: SiteVisitor, path = "getBal") => (await visitor.get(path)).body;

it("takes a withdrawal off the balance at once, once a form and from the latest one only", async () => {
  const demo = await running.loggedIn();
  const former = (await openForm(demo)).data;
  const { withdraw_token } = (await openForm(demo)).data;
  expect((await withdrawal(demo, former)).body).toMatchObject({ s: "f" });
  expect((await withdrawal(demo, { withdraw_token })).body).toMatchObject({ s: "s" });
  expect((await withdrawal(demo, { withdraw_token })).body).toMatchObject({ s: "f" });
  expect(await balance(demo)).toEqual({ data: "1,150,000.50" });
});

it.each([
  ["more than there is", { amount: "1250001" }, undefined],
  ["more than the site allows", { amount: "10000001" }, undefined],
  ["less than it allows", { amount: "99" }, undefined],
  ["666000", { amount: "666000" }, ["amount"]],
  ["what goes to a closed account", { user_acc_id: "64f1acc00001230000456789" }, ["user_acc_id"]],
  [
    "a number that another player has",
    { withdrawType: "new", acc_type: "5", acc_no: "1234567002" },
    ["new_bank", "acc_no"],
  ],
  [
    "a network of another token",
    { withdrawType: "coin2pay", crypto_token: "BTC", crypto_network: "TRC20" },
    ["crypto_network"],
  ],
])("refuses %s", async (_, sent, fields) => {
  const demo = await running.loggedIn();
  const { body } = await withdrawal(demo, sent);
  expect(body).toMatchObject(fields ? { message: expect.any(String) } : { s: "f", m: expect.any(String) });
  expect(Object.keys((body as { errors?: object }).errors ?? {})).toEqual(fields ?? []);
  expect(await balance(demo)).toEqual({ data: "1,250,000.50" });
});

it("pays out what friends have brought from a wallet of its own", async () => {
  const demo = await running.loggedIn();
  expect((await demo.postJson("checkWalletAmount", { amount: "126", wallet_type: "referral" })).body).toEqual(
    "Your balance is too low.",
  );
  expect((await demo.postJson("checkWalletAmount", { amount: "125", wallet_type: "referral" })).body).toBe(
    true,
  );
  await withdrawal(demo, { amount: "125", wallet_type: "referral" });
  expect(await balance(demo, "getRefWalletBal")).toEqual({ data: "0.50" });
  expect(await balance(demo)).toEqual({ data: "1,250,000.50" });
});

it("keeps a new account, whose number nobody else can have then", async () => {
  const fresh = await running.loggedIn("fresh");
  const account = {
    method: "5",
    new_bank: "Monsoon Bank",
    acc_name: "Budi Hartono",
    acc_no: "1300000000001",
  };
  expect((await fresh.postJson("add-user-bank", { ...account, acc_name: "Budi 2" })).body).toMatchObject({
    errors: { acc_name: [expect.any(String)] },
  });
  expect((await fresh.postJson("add-user-bank", account)).body).toMatchObject({
    m: expect.any(String),
    data: [{ provider_name: "Monsoon Bank", acc_no: account.acc_no }],
  });
  expect(Object.values((await openForm(fresh)).data.user_banks[5] ?? {})).toMatchObject([{ status: 1 }]);

  const demo = await running.loggedIn();
  const number = { acc_no: account.acc_no, method: "5" };
  expect((await demo.postForm("checkAccNo", number)).body).toBe("This account number is already registered.");
});
