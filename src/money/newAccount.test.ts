import { beforeEach, expect, test, vi } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { fakeBackOffice, webPage, withStatus } from "~/testing/fakeBackOffice";
import { registerAccount } from "./newAccount";

const office = fakeBackOffice();
const account = { kind: "wallet", provider: "Dana", holder: "Budi", number: "08120000" } as const;

beforeEach(() => useDialogs.setState({ dialogs: [] }));

const added = "Bank Registered Successfully!";

test.each([
  ["a yes", { m: "Added", data: [] }, "success", "Added", true],
  ["words without accounts", { m: "Taken" }, "message", "Taken", undefined],
  ["a message beside accounts", { message: "Taken", data: [] }, "message", "Taken", undefined],
  ["errors", withStatus(422, { message: "No", errors: { acc_no: ["Taken"] } }), "list", "No", undefined],
  ["nothing readable", webPage(), "message", "accountOutcomeUnknown", false],
  [
    "a crash",
    withStatus(500, { exception: "E", message: "Oops", errors: ["SQLSTATE[40001]: Deadlock found"] }),
    "message",
    "accountOutcomeUnknown",
    false,
  ],
])("an account that is answered by %s", async (_, answer, kind, message, sent) => {
  office.answers["add-user-bank"] = answer;
  const onSent = vi.fn();
  await registerAccount(account, { onSent });
  expect(useDialogs.getState().dialogs.map(({ content }) => content)).toMatchObject([{ kind, message }]);
  expect(onSent.mock.calls).toEqual(sent === undefined ? [] : [[sent]]);
  expect(office.requests("add-user-bank").map(({ json }) => json)).toEqual([
    { method: "7", acc_no: "08120000", new_bank: "Dana", acc_name: "Budi" },
  ]);
});

test.each([
  ["accounts", { data: { UserBankInfo: [] } }, "success", added],
  [
    "a message",
    { message: "Your account is suspended", statusCode: 200 },
    "message",
    "Your account is suspended",
  ],
  ["an empty refusal", withStatus(403, {}), "message", "Bank Registration failed!"],
  ["an empty crash", withStatus(500, {}), "message", "accountOutcomeUnknown"],
])("an e-wallet by its own door, answered by %s", async (_, answer, kind, message) => {
  office.answers.registerEwalletAccount = answer;
  await registerAccount(account, { viaWalletEndpoint: true, onSent: () => {} });
  expect(useDialogs.getState().dialogs.map(({ content }) => content)).toMatchObject([{ kind, message }]);
});
