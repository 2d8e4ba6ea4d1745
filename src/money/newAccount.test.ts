import { beforeEach, expect, test, vi } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { fakeBackOffice, webPage, withStatus } from "~/testing/fakeBackOffice";
import { registerAccount } from "./newAccount";

const office = fakeBackOffice();
const account = { kind: "wallet", provider: "Dana", holder: "Budi", number: "08120000" } as const;

beforeEach(() => useDialogs.setState({ dialogs: [] }));

const added = "Bank Registered Successfully!";

test.each([
  ["success", { m: "Added", data: [] }, "success", "Added", true],
  ["a message without accounts", { m: "Taken" }, "message", "Taken", undefined],
  ["`message` together with accounts", { message: "Taken", data: [] }, "message", "Taken", undefined],
  [
    "validation errors",
    withStatus(422, { message: "No", errors: { acc_no: ["Taken"] } }),
    "list",
    "No",
    undefined,
  ],
  ["an unreadable response", webPage(), "message", "accountOutcomeUnknown", false],
  [
    "a server error",
    withStatus(500, { exception: "E", message: "Oops", errors: ["SQLSTATE[40001]: Deadlock found"] }),
    "message",
    "accountOutcomeUnknown",
    false,
  ],
])("adding an account shows the outcome after %s", async (_, response, kind, message, sent) => {
  office.responses["add-user-bank"] = response;
  const onSent = vi.fn();
  await registerAccount(account, { onSent });
  expect(useDialogs.getState().dialogs.map(({ content }) => content)).toMatchObject([{ kind, message }]);
  expect(onSent.mock.calls).toEqual(sent === undefined ? [] : [[sent]]);
  expect(office.requests("add-user-bank").map(({ json }) => json)).toEqual([
    { method: "7", acc_no: "08120000", new_bank: "Dana", acc_name: "Budi" },
  ]);
});

test.each([
  ["a list of accounts", { data: { UserBankInfo: [] } }, "success", added],
  [
    "a message",
    { message: "Your account is suspended", statusCode: 200 },
    "message",
    "Your account is suspended",
  ],
  ["an empty 403 response", withStatus(403, {}), "message", "Bank Registration failed!"],
  ["an empty 500 response", withStatus(500, {}), "message", "accountOutcomeUnknown"],
])(
  "adding an account via the e-wallet endpoint shows the outcome after %s",
  async (_, result, kind, message) => {
    office.responses.registerEwalletAccount = result;
    await registerAccount(account, { viaWalletEndpoint: true, onSent: () => {} });
    expect(useDialogs.getState().dialogs.map(({ content }) => content)).toMatchObject([{ kind, message }]);
  },
);
