import { shortReply } from "./accountChanges.ts";
import type { Wallet } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { amountText, decide, recordMovement } from "./money.ts";
import { jsonFields } from "./requestBody.ts";
import { forPlayer } from "./sessions.ts";
import type { Site } from "./site.ts";

const least = 5_000;

/** Money for games that play from a wallet of their own, and the account of the poker app. */
export const addGameWallets = (backOffice: BackOffice, site: Site) => {
  const transfer = (path: string, wallet: Wallet, kind: "number" | "string") =>
    backOffice.post(
      path,
      forPlayer(async (c, player) => {
        const { transfer_amount } = await jsonFields(c);
        // Each path insists on its own form of the amount.
        const amount = typeof transfer_amount === kind ? Number(transfer_amount) : Number.NaN;
        if (!(amount > 0)) return c.json({ s: "f", m: "Please enter an amount." });
        if (amount < least) return c.json({ s: "f", m: `The least amount is IDR ${amountText(least)}.` });
        if (amount > player.wallets.main) return c.json({ s: "f", m: "Your balance is too low." });
        decide(
          site,
          recordMovement(site, player, { amount, from: "main", to: wallet, method: "Game wallet" }),
        );
        const m = `IDR ${amountText(amount)} went to your ${wallet.toUpperCase()} wallet.`;
        return c.json({ s: "s", m, data: { amount } });
      }),
    );
  transfer("/transfertoZUD", "zud", "number");
  transfer("/transferto/idn_p2p", "idn", "string");
  transfer("/transCMDWallet", "cmd", "string");

  backOffice.get(
    "/ajaxZUDBal",
    forPlayer((c, player) => c.json({ data: amountText(player.wallets.zud) })),
  );

  backOffice.post(
    "/ajaxZUDTran",
    forPlayer(async (c, player) => {
      const { amt } = await jsonFields(c);
      const amount = typeof amt === "string" ? Number(amt) : Number.NaN;
      if (!(amount > 0)) return c.json({ message: "Please enter an amount." });
      if (amount > player.wallets.zud) return c.json({ message: "Your ZUD wallet holds less than that." });
      decide(site, recordMovement(site, player, { amount, from: "zud", to: "main", method: "Game wallet" }));
      return c.json({ amt });
    }),
  );

  backOffice.get(
    "/idn_apk",
    forPlayer((c, player) =>
      c.json({ data: { player_id: `DM${player.id.slice(-6)}`, cat: "poker", brand: "idn" } }),
    ),
  );

  backOffice.post(
    "/resetIdnApkPassword",
    forPlayer(async (c, player) => {
      const { new_password = "", confirm_password } = await jsonFields(c);
      const password = String(new_password);
      if (password !== confirm_password) return c.json({ message: "The two passwords differ." }, 422);
      const objection =
        password === player.pokerPassword
          ? "This is your former password."
          : /^(?=.*[a-z])(?=.*\d)(?=.*[!@#$%^&*()_+]).{8,20}$/i.test(password)
            ? undefined
            : "The password needs a letter, a digit and a sign.";
      if (!objection) player.pokerPassword = password;
      return shortReply(c, objection, "Your poker password has been changed.");
    }),
  );
};
