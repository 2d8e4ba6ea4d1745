/*
 * Runs `registerAccount` against a fake back office and checks what the player and the caller
 * learn from each response. The first table covers the usual endpoint, including the argument of
 * `onSent` and the request body; the second covers the e-wallet endpoint and checks only the
 * dialog. Both read the dialogs from a shared store, which therefore has to be emptied before each
 * test.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { fakeBackOffice, webPage, withStatus } from "~/testing/fakeBackOffice";
import { registerAccount } from "./newAccount";

const office = fakeBackOffice();
const account = { kind: "wallet", provider: "Dana", holder: "Budi", number: "08120000" } as const;

beforeEach(() => useDialogs.setState({ dialogs: [] }));

/**
 * Has to equal the default message in `registerAccount`, which appears if an accepted response has
 * no text.
 */
const added = "Bank Registered Successfully!";

// The last column is the argument of `onSent`: true if the account was added, false if the outcome
// is unknown, and `undefined` if the site refused and `onSent` must not be called. An empty `data`
// list is enough for success with `m`, because an empty array is truthy.
test.each([
  ["success", "Added", "success", { m: "Added", data: [] }, true],
  ["`m` without an account list", "Taken", "message", { m: "Taken" }, undefined],
  ["`message` and an account list", "Taken", "message", { message: "Taken", data: [] }, undefined],
  [
    "validation errors",
    "No",
    "list",
    withStatus(422, { message: "No", errors: { acc_no: ["Taken"] } }),
    undefined,
  ],
  ["web page", "accountOutcomeUnknown", "message", webPage(), false],
  [
    "server error",
    "accountOutcomeUnknown",
    "message",
    withStatus(500, { exception: "E", message: "Oops", errors: ["SQLSTATE[40001]: Deadlock found"] }),
    false,
  ],
])("adding an account (response: %s) shows the message %j", async (_, message, kind, response, sent) => {
  office.responses["add-user-bank"] = response;
  const onSent = vi.fn();
  await registerAccount(account, { onSent });
  expect(useDialogs.getState().dialogs.map(({ content }) => content)).toMatchObject([{ kind, message }]);
  expect(onSent.mock.calls).toEqual(sent === undefined ? [] : [[sent]]);
  // Expecting exactly one request also proves that an unknown outcome isn't retried, which could
  // add the account twice.
  expect(office.requests("add-user-bank").map(({ json }) => json)).toEqual([
    { method: "7", acc_no: "08120000", new_bank: "Dana", acc_name: "Budi" },
  ]);
});

// A message without a success flag means refusal here, even with `statusCode` 200. An empty object
// is a refusal with status 403, but with 500 the account may have been added, so the outcome is
// unknown.
test.each([
  ["list of accounts", added, "success", { data: { UserBankInfo: [] } }],
  [
    "`message`",
    "Your account is suspended",
    "message",
    { message: "Your account is suspended", statusCode: 200 },
  ],
  ["empty JSON object, status 403", "Bank Registration failed!", "message", withStatus(403, {})],
  ["empty JSON object, status 500", "accountOutcomeUnknown", "message", withStatus(500, {})],
])(
  "adding an account via the e-wallet endpoint (response: %s) shows the message %j",
  async (_, message, kind, result) => {
    office.responses.registerEwalletAccount = result;
    await registerAccount(account, { viaWalletEndpoint: true, onSent: () => {} });
    expect(useDialogs.getState().dialogs.map(({ content }) => content)).toMatchObject([{ kind, message }]);
  },
);
