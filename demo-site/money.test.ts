// @vitest-environment node
import { expect, it, vi } from "vitest";
import { recordTransaction, settleLater, settleTransaction } from "./money.ts";
import { startTestServer } from "./testServer.ts";

const server = startTestServer();

/**
 * Fetches the account anew on each call instead of keeping a reference across a reset.
 */
const getDemoPlayer = () => {
  const [player] = server.site.accounts;
  if (!player) throw new Error("no player");
  return player;
};

it.each([
  ["a deposit", 1000, 1100, 1000, { to: "main" }],
  ["a withdrawal", 900, 900, 1000, { from: "main" }],
  ["a transfer", 900, 900, 1000, { from: "main", to: "idn" }],
] as const)(
  "in a wallet with 1000, %s of 100 leaves %i while pending, %i if accepted and %i if rejected",
  (_, pendingBalance, confirmedBalance, rejectedBalance, wallets) => {
    // Settles one transaction without a reason, which accepts it, and another with a reason, which
    // rejects it.
    for (const [rejectionReason, expectedBalance] of [
      [undefined, confirmedBalance],
      ["No", rejectedBalance],
    ] as const) {
      const player = getDemoPlayer();
      // The accepted round changes the balance, so the second round needs the same start again.
      player.wallets.main = 1000;
      const transaction = recordTransaction(server.site, player, { amount: 100, method: "Bank", ...wallets });
      expect(player.wallets.main).toBe(pendingBalance);
      settleTransaction(server.site, transaction, rejectionReason);
      // Settling twice must change the wallet only once. Otherwise, the accepted deposit would
      // lead to 1200 instead of 1100.
      settleTransaction(server.site, transaction, rejectionReason);
      expect(player.wallets.main).toBe(expectedBalance);
    }
    // Only the accepted transfer adds 100 here. The rejected one returns its money to the main
    // wallet.
    expect(getDemoPlayer().wallets.idn).toBe("to" in wallets && wallets.to === "idn" ? 100 : 0);
  },
);

it("rejects a pending withdrawal if the settings say so, and ignores transactions from before a reset", async () => {
  const { site } = server;
  // The delay is in seconds, so 0.01 means 10 milliseconds. It must be set before settleLater,
  // which reads it when starting the timer.
  Object.assign(site.settings, { settle: "0.01", decision: "reject" });
  const rejectedWithdrawal = recordTransaction(site, getDemoPlayer(), {
    amount: 100,
    method: "Bank",
    from: "main",
  });
  settleLater(site, rejectedWithdrawal);
  await vi.waitFor(() =>
    expect(rejectedWithdrawal).toMatchObject({ status: "rejected", reason: expect.any(String) }),
  );

  const unknownDeposit = recordTransaction(site, getDemoPlayer(), {
    amount: 100,
    method: "Bank",
    to: "main",
  });
  site.reset();
  settleTransaction(site, unknownDeposit);
  // If the deposit from before the reset still counted, the balance would be 1,250,100.50.
  expect((await (await server.logIn()).get("getBal")).body).toEqual({ data: "1,250,000.50" });
});
