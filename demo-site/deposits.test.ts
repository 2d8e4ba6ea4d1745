// @vitest-environment node
import { expect, it } from "vitest";
import type { TestClient } from "./testClient.ts";
import { startTestServer } from "./testServer.ts";

/**
 * The tests share this server, and each signs in with a client of its own.
 */
const server = startTestServer();

const ownAccount = "64f1acc00000001234567001";
/**
 * Complete except for the form token, which `submitDeposit` fetches for each deposit.
 */
const bankDeposit = {
  deposite_amount: "100000",
  bank_name: "64f1ba0000000000000000a1",
  ref_no: "",
  bank_user_id: ownAccount,
  deposite_method: "5",
  termcondition: "on",
};

const createFormToken = async (client: TestClient) => {
  const { body } = await client.get("account/load_deposit_form?isgateway=0&method=5&provider=1");
  return (body as { data: { deposit_token: string } }).data.deposit_token;
};

/**
 * Fetches a new form token even if `more` replaces it, as the spread comes last. The first test
 * relies on this: the request for the new token makes the older one in `more` outdated.
 */
const submitDeposit = async (client: TestClient, more: Record<string, string> = {}) =>
  client.postForm("deposits_store", {
    ...bankDeposit,
    deposit_token: await createFormToken(client),
    ...more,
  });

it("accepts one deposit at a time, each with the latest form token, and adds its amount after approval", async () => {
  const client = await server.logIn();
  const token = await createFormToken(client);
  expect((await submitDeposit(client, { deposit_token: token })).status).toBe(422);
  // The promotion `DAILY5` has no ID, so its code identifies it. The amount of 100,000 is exactly
  // its maximum.
  expect((await submitDeposit(client, { promo_event: "DAILY5" })).status).toBe(200);
  expect((await client.get("getTransStatus")).body).toMatchObject({
    data: { amount: "100,000.00", status: true },
  });
  // The token is new, so the refusal comes from the first deposit, which is still pending.
  expect((await submitDeposit(client)).status).toBe(422);
  await fetch(`${server.origin}/site/demo?decide`);
  // This is 100,000 more than 1,250,000.50: the balance grows by the amount of the deposit alone.
  expect((await client.get("getBal")).body).toEqual({ data: "1,350,000.50" });
  expect((await client.get("getTransStatus")).body).toEqual({ data: { status: false } });
});

// Each row contains a description, the only field that may have an error, and the values that
// replace those of `bankDeposit`. Cases for another method change several values together, so that
// just one field is wrong.
it.each([
  ["an amount below the minimum", "deposite_amount", { deposite_amount: "49999" }],
  ["the amount 666000, which simulates a refusal,", "deposite_amount", { deposite_amount: "666000" }],
  ["a comma in the amount", "deposite_amount", { deposite_amount: "100,000" }],
  ["no sender account", "bank_user_id", { bank_user_id: "0" }],
  ["a promotion that has ended", "promo_event", { promo_event: "EXPIRED" }],
  [
    "a reference number that is too short",
    "ref_no",
    { deposite_method: "7", bank_name: "64f1ba0000000000000000b1", bank_user_id: "0", ref_no: "1234" },
  ],
  [
    "the wrong deposit type for the account",
    "bank_name",
    {
      deposite_method: "6",
      bank_name: "64f1ba0000000000000000c2",
      bank_user_id: "0",
      deposit_type: "0",
      ref_no: "12345",
    },
  ],
])("a deposit with %s is refused with an error for the field `%s`", async (_, field, wrong) => {
  const { status, body } = await submitDeposit(await server.logIn(), wrong as Record<string, string>);
  expect(status).toBe(422);
  // Compares the whole list of names, so an additional error for another field fails the test,
  // too.
  expect(Object.keys((body as { errors: object }).errors)).toEqual([field]);
});

it("accepts a deposit of 777000, but responds with HTML instead of JSON", async () => {
  const client = await server.logIn();
  expect((await submitDeposit(client, { deposite_amount: "777000" })).body).toEqual(expect.any(String));
  // The deposit exists in spite of the HTML response, and the client can learn that from the
  // status.
  expect((await client.get("getTransStatus")).body).toMatchObject({ data: { amount: "777,000.00" } });
});
