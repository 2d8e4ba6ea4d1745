// @vitest-environment node
import { expect, it } from "vitest";
import type { TestClient } from "./testClient.ts";
import { startTestServer } from "./testServer.ts";

/**
 * The expected balances below start from 1,250,000.50 in the demo player's main wallet and
 * 125,000.50 in the referral wallet.
 */
const server = startTestServer();

type Form = {
  data: { withdraw_token: string; user_banks: Record<number, Record<string, { status: number }>> };
};

/**
 * Every load makes a new form token, after which a token from an earlier load is refused.
 */
const loadForm = async (client: TestClient) => (await client.get("account/withdrawal")).body as Form;

/**
 * Submits a withdrawal that the demo player can make unless sent overrides something. Without a
 * token in sent it loads the form first, which outdates any token loaded before, so a test of old
 * tokens must pass its own.
 */
const withdraw = async (client: TestClient, sent: { withdraw_token?: string; [field: string]: unknown }) => {
  const withdraw_token = sent.withdraw_token ?? (await loadForm(client)).data.withdraw_token;
  // This is the demo player's account, so it doesn't suit other players. Without an account, id is
  // undefined and JSON leaves the field out.
  const { id } = server.site.accounts[0]?.receivingAccounts[0] ?? {};
  const defaults = { withdrawType: "existing", user_acc_id: id, wallet_type: "game", amount: "100000" };
  return client.postJson("withdraw-submit", { ...defaults, ...sent, withdraw_token });
};

const getBalance = async (client: TestClient, path = "getBal") => (await client.get(path)).body;

it("deducts a withdrawal immediately, and accepts only the latest form token and only once", async () => {
  const demo = await server.logIn();
  const firstForm = (await loadForm(demo)).data;
  // The second load outdates the token of firstForm, although that one was never used.
  const { withdraw_token } = (await loadForm(demo)).data;
  expect((await withdraw(demo, firstForm)).body).toMatchObject({ s: "f" });
  expect((await withdraw(demo, { withdraw_token })).body).toMatchObject({ s: "s" });
  expect((await withdraw(demo, { withdraw_token })).body).toMatchObject({ s: "f" });
  // Three submissions but one deduction: 1,250,000.50 - 100,000 = 1,150,000.50.
  expect(await getBalance(demo)).toEqual({ data: "1,150,000.50" });
});

// The third column lists the expected keys of errors. It is undefined where the amount check
// refuses with s and m instead. 1250001 is the smallest whole amount above the balance of
// 1,250,000.50.
it.each([
  ["an amount above the balance", { amount: "1250001" }, undefined],
  ["an amount above the maximum", { amount: "10000001" }, undefined],
  ["an amount below the minimum", { amount: "49999" }, undefined],
  ["the amount 666000, which simulates a refusal", { amount: "666000" }, ["amount"]],
  ["a closed receiving account", { user_acc_id: "64f1acc00001230000456789" }, ["user_acc_id"]],
  [
    "another player's account number",
    { withdrawType: "new", acc_type: "5", acc_no: "1234567002" },
    ["new_bank", "acc_no"],
  ],
  [
    "the network of another crypto token",
    { withdrawType: "coin2pay", crypto_token: "BTC", crypto_network: "TRC20" },
    ["crypto_network"],
  ],
])("refuses a withdrawal with %s", async (_, sent, fields) => {
  const demo = await server.logIn();
  const { body } = await withdraw(demo, sent);
  expect(body).toMatchObject(fields ? { message: expect.any(String) } : { s: "f", m: expect.any(String) });
  expect(Object.keys((body as { errors?: object }).errors ?? {})).toEqual(fields ?? []);
  expect(await getBalance(demo)).toEqual({ data: "1,250,000.50" });
});

it("referral commission is withdrawn from the referral wallet, up to its balance", async () => {
  const demo = await server.logIn();
  // 125001 is above the referral balance but far below the main one, so this also shows which
  // wallet is checked.
  expect(
    (await demo.postJson("checkWalletAmount", { amount: "125001", wallet_type: "referral" })).body,
  ).toEqual("Your balance is too low.");
  expect((await demo.postJson("checkWalletAmount", { amount: "125000", wallet_type: "referral" })).body).toBe(
    true,
  );
  await withdraw(demo, { amount: "125000", wallet_type: "referral" });
  expect(await getBalance(demo, "getRefWalletBal")).toEqual({ data: "0.50" });
  expect(await getBalance(demo)).toEqual({ data: "1,250,000.50" });
});

it("saves a new bank account, and refuses its number for other players", async () => {
  const fresh = await server.logIn("fresh");
  const account = {
    method: "5",
    new_bank: "Monsoon Bank",
    acc_name: "Budi Hartono",
    acc_no: "1300000000001",
  };
  expect((await fresh.postJson("add-user-bank", { ...account, acc_name: "Budi 2" })).body).toMatchObject({
    errors: { acc_name: [expect.any(String)] },
  });
  // The list must have exactly one entry, which proves that the refused attempt above saved
  // nothing.
  expect((await fresh.postJson("add-user-bank", account)).body).toMatchObject({
    m: expect.any(String),
    data: [{ provider_name: "Monsoon Bank", acc_no: account.acc_no }],
  });
  expect(Object.values((await loadForm(fresh)).data.user_banks[5] ?? {})).toMatchObject([{ status: 1 }]);

  const demo = await server.logIn();
  const number = { acc_no: account.acc_no, method: "5" };
  expect((await demo.postForm("checkAccNo", number)).body).toBe("This account number is already registered.");
});
