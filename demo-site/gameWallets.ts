/*
 * Moves money between a player's main wallet and the separate wallets of some games, and manages
 * the player's access to the poker app. The handlers run behind `requirePlayer`, which supplies
 * the account they work on. A transfer is checked first, then recorded and settled within the same
 * request; a refused one returns before anything is recorded.
 */
import { respondWithResult } from "./accountChanges.ts";
import type { Wallet } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { formatAmount, recordTransaction, settleTransaction } from "./money.ts";
import { readJson } from "./requestBody.ts";
import { requirePlayer } from "./sessions.ts";
import type { Site } from "./site.ts";

/**
 * Applies only to transfers out of the main wallet; the way back from the ZUD wallet accepts any
 * positive amount that the wallet holds.
 */
const minAmount = 5_000;

/** Transfers to and from separate game wallets, and the account of the poker app. */
export const addGameWalletEndpoints = (backOffice: BackOffice, site: Site) => {
  const addTransfer = (path: string, wallet: Wallet, kind: "number" | "string") =>
    backOffice.post(
      path,
      requirePlayer(async (c, player) => {
        const { transfer_amount } = await readJson(c);
        // Some paths only accept a number, others only a string.
        const amount = typeof transfer_amount === kind ? Number(transfer_amount) : Number.NaN;
        // Written as a negation so that `NaN` is refused too. With `amount <= 0`, it would slip
        // through this and both comparisons below, and be recorded.
        if (!(amount > 0)) return c.json({ s: "f", m: "Please enter an amount." });
        if (amount < minAmount)
          return c.json({ s: "f", m: `The least amount is IDR ${formatAmount(minAmount)}.` });
        // An amount equal to the balance passes, so a player can empty the main wallet.
        if (amount > player.wallets.main) return c.json({ s: "f", m: "Your balance is too low." });
        settleTransaction(
          site,
          recordTransaction(site, player, { amount, from: "main", to: wallet, method: "Game wallet" }),
        );
        const m = `IDR ${formatAmount(amount)} went to your ${wallet.toUpperCase()} wallet.`;
        return c.json({ s: "s", m, data: { amount } });
      }),
    );
  // With "number", the string "50000" becomes `NaN` and is refused; on the two paths below,
  // "50000.0" is read as 50000 and the number 50000 is refused.
  addTransfer("/transfertoZUD", "zud", "number");
  addTransfer("/transferto/idn_p2p", "idn", "string");
  addTransfer("/transCMDWallet", "cmd", "string");

  backOffice.get(
    "/ajaxZUDBal",
    requirePlayer((c, player) => c.json({ data: formatAmount(player.wallets.zud) })),
  );

  backOffice.post(
    "/ajaxZUDTran",
    requirePlayer(async (c, player) => {
      const { amt } = await readJson(c);
      const amount = typeof amt === "string" ? Number(amt) : Number.NaN;
      if (!(amount > 0)) return c.json({ message: "Please enter an amount." });
      if (amount > player.wallets.zud) return c.json({ message: "Your ZUD wallet holds less than that." });
      settleTransaction(
        site,
        recordTransaction(site, player, { amount, from: "zud", to: "main", method: "Game wallet" }),
      );
      // Echoes the string as it was sent, not the parsed number.
      return c.json({ amt });
    }),
  );

  backOffice.get(
    "/idn_apk",
    requirePlayer((c, player) =>
      c.json({ data: { player_id: `DM${player.id.slice(-6)}`, cat: "poker", brand: "idn" } }),
    ),
  );

  backOffice.post(
    "/resetIdnApkPassword",
    requirePlayer(async (c, player) => {
      // `confirm_password` has no default, so a request without both fields compares "" with
      // `undefined` and is refused as differing.
      const { new_password = "", confirm_password } = await readJson(c);
      const password = String(new_password);
      if (password !== confirm_password) return c.json({ message: "The two passwords differ." }, 422);
      // The former password is ruled out before the pattern is tried. "Poker#77" passes with 8
      // characters, while "Poker777" lacks a sign.
      const error =
        password === player.pokerPassword
          ? "This is your former password."
          : /^(?=.*[a-z])(?=.*\d)(?=.*[!@#$%^&*()_+]).{8,20}$/i.test(password)
            ? undefined
            : "The password needs a letter, a digit and a sign.";
      // An error leaves the stored password as it was.
      if (!error) player.pokerPassword = password;
      return respondWithResult(c, error, "Your poker password has been changed.");
    }),
  );
};
