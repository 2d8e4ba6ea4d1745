/*
 * Tests which form or error the funds page shows for a page key when the back office fails, is
 * slow or requires a bank account. Each test sets the responses it needs on the shared fake back
 * office, then opens the page under a key and waits for the result.
 */
import { act, screen } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";
import type { PageKey } from "~/core/pages";
import { startSession } from "~/core/session";
import { t } from "~/core/texts/texts";
import { fakeBackOffice, withStatus } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { FundsPage } from "./FundsPage";
import { OpenPageKey } from "./openPageKey";
// Imported here, because loading these pages on first use can exceed the timeout of a test on a busy machine.
import "~/features/history/LastTransfers";
import "~/features/wallet/DepositScreen";
import "~/features/wallet/RegisterBank";
import "~/features/wallet/withdraw/WithdrawScreen";

const office = fakeBackOffice({ "": withStatus(500, { message: "Closed for an hour" }) });

/**
 * Provides the page key directly, so no navigation is needed. The asynchronous `act` also lets
 * updates from promises that settle meanwhile finish.
 */
const open = (key: PageKey) =>
  act(async () => {
    show(
      <OpenPageKey value={key}>
        <FundsPage />
      </OpenPageKey>,
    );
  });

beforeEach(startSession);

test.each(["Deposit", "Withdraw"] as const)(
  "the page %s shows the back office's error message and a Retry button if its request fails",
  async (key) => {
    await open(key);
    await screen.findByRole("button", { name: t("Retry") });
    expect(screen.getByText("Closed for an hour")).toBeTruthy();
  },
);

test("the page Withdraw shows its own error message, even if the deposit methods never load", async () => {
  // A promise that never settles keeps it unknown whether an account is missing, so the page has
  // to stay with the requested form.
  office.responses["account/deposit"] = new Promise(() => {});
  await open("Withdraw");
  await screen.findByText("Closed for an hour");
});

test.each([
  ["Deposit", "has to add one first", true],
  ["Withdraw", "has to add one first", true],
  ["Transfer", "doesn't need one", false],
] as const)("on the page %s, a player without a bank account %s", async (key, _, needsAccount) => {
  office.responses["account/deposit"] = { data: { redirectUrl: "/register", is_show_register_bank: true } };
  office.responses["register-acc"] = {
    data: { is_user_allow_bank: true, agent_banks: [{ bank_name: "BCA" }] },
  };
  await open(key);
  // `queryByRole` returns null instead of throwing, so the same check works for a missing form.
  const form = () => screen.queryByRole("button", { name: t("send") });
  if (needsAccount) await screen.findByRole("button", { name: t("send") });
  else await screen.findByText("Closed for an hour");
  // Checked only after something has appeared, because right after opening the form would be
  // missing in any case.
  expect(!!form()).toBe(needsAccount);
});
