import { banks, wallets } from "./accountProviders.ts";
import type { Account, Wallet } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { newFormToken, takeFormToken } from "./formToken.ts";
import { amountText, decideSoon, recordMovement } from "./money.ts";
import { acceptedMoneyReply, refusedAmount } from "./moneyFaults.ts";
import { accountEntry, accountObjections, keepAccount } from "./receivingAccounts.ts";
import { jsonFields } from "./requestBody.ts";
import { forPlayer } from "./sessions.ts";
import type { Site } from "./site.ts";

/** So low that what friends have brought can be taken out too. */
const least = 100;
const most = 10_000_000;

const network = (token: string, name: string, credit: number) => ({
  Token: token,
  Network: name,
  Network_detail: `${name} (${token})`,
  Price_Deposit: 1,
  Price_Withdraw: 1,
  Estimate_Given_Credit: credit,
  Estimate_Withdrawal_Credit: credit,
  CanDeposit: "1",
  CanWithdrawal: "1",
});
const tokens: Record<string, ReturnType<typeof network>[]> = {
  USDT: [network("USDT", "TRC20", 16_240.5), network("USDT", "ERC20", 16_180.25)],
  BTC: [network("BTC", "BTC", 1_712_000_000)],
};

const notPaidOut = "This amount can't be paid out.";

const walletNames: Record<string, Wallet> = { game: "main", referral: "referral" };

const amountObjection = (player: Account, wallet: Wallet | undefined, amount: number) => {
  if (!wallet || !Number.isInteger(amount)) return "Please enter an amount.";
  if (amount < least || amount > most)
    return `Please take between IDR ${amountText(least)} and IDR ${amountText(most)}.`;
  return amount > player.wallets[wallet] ? "Your balance is too low." : undefined;
};

type Fields = Record<string, unknown>;

/** Where the money is to go: its name in the ledger, or what speaks against it. */
const readTarget = (site: Site, player: Account, sent: Fields): { method?: string; errors?: object } => {
  switch (sent.withdrawType) {
    case "existing": {
      const account = player.receivingAccounts.find(({ id }) => id === sent.user_acc_id);
      if (!account || account.closed)
        return { errors: { user_acc_id: ["Please choose one of your accounts."] } };
      return { method: account.provider };
    }
    case "new": {
      const [method, provider, number] = [String(sent.acc_type), String(sent.new_bank), String(sent.acc_no)];
      const errors = accountObjections(site, method, provider, number);
      return Object.keys(errors).length > 0 ? { errors } : { method: provider };
    }
    case "coin2pay": {
      const known = tokens[String(sent.crypto_token)]?.some(({ Network }) => Network === sent.crypto_network);
      if (!known) return { errors: { crypto_network: ["Please choose a token and its network."] } };
      if (!/^[a-z\d]{26,100}$/i.test(String(sent.crypto_address)))
        return { errors: { crypto_address: ["This is not the address of a wallet."] } };
      return { method: `${sent.crypto_token} ${sent.crypto_network}` };
    }
    default:
      return { errors: { withdrawType: ["Please choose where the money is to go."] } };
  }
};

export const addWithdrawals = (backOffice: BackOffice, site: Site) => {
  backOffice.get(
    "/account/withdrawal",
    forPlayer((c, player) => {
      const accounts = player.receivingAccounts.map(accountEntry);
      const ofMethod = (wanted: number) =>
        Object.fromEntries(
          accounts.flatMap((account) => (account.method === wanted ? [[account.id, account]] : [])),
        );
      return c.json({
        data: {
          acc_no_length: 10,
          is_allow_add_fundacc: true,
          is_max_bank_accs: false,
          is_user_promotion: site.settings.withdrawals === "promotion",
          user_full_name: player.firstName,
          min_wd: least,
          max_wd: most,
          fund_methods: Object.fromEntries(wallets.map((wallet) => [wallet.provider_name_slug, wallet])),
          has_ewallet: true,
          has_pulsa: true,
          ext_withdraw: "coin2pay",
          // In groups, by method.
          banks: { 5: banks },
          user_banks: { 5: ofMethod(5), 7: ofMethod(7) },
          withdraw_token: newFormToken(c.var.session),
          withdraw_notice: "<p>Withdrawals are paid out <b>every day</b> between 9:00 and 22:00.</p>",
          user_bank_add_status: true,
          user_ewallet_add_status: true,
          cryptoTokenList: tokens,
        },
      });
    }),
  );

  backOffice.post(
    "/checkWalletAmount",
    forPlayer(async (c, player) => {
      const { amount, wallet_type } = await jsonFields(c);
      const objection =
        Number(amount) === refusedAmount
          ? notPaidOut
          : amountObjection(player, walletNames[String(wallet_type)], Number(amount));
      return objection ? c.text(objection) : c.json(true);
    }),
  );

  backOffice.post(
    "/withdraw-submit",
    forPlayer(async (c, player) => {
      const sent = await jsonFields(c);
      const wallet = walletNames[String(sent.wallet_type)];
      const amount = Number(sent.amount);
      if (!takeFormToken(c.var.session, sent.withdraw_token))
        return c.json({ s: "f", m: "This form has run out. Please open it again." });
      if (site.settings.withdrawals === "promotion")
        return c.json({ s: "f", m: "Your promotion has not ended yet." });
      const objection = amountObjection(player, wallet, amount);
      if (objection || !wallet) return c.json({ s: "f", m: objection });
      const { method, errors } =
        amount === refusedAmount ? { errors: { amount: [notPaidOut] } } : readTarget(site, player, sent);
      if (!method) return c.json({ message: "The given data was invalid.", errors }, 422);

      if (sent.withdrawType === "new")
        keepAccount(player, String(sent.acc_type), method, String(sent.acc_name), String(sent.acc_no));
      decideSoon(site, recordMovement(site, player, { amount, method, from: wallet }));
      const m = `Your withdrawal of IDR ${amountText(amount)} is on its way.`;
      return acceptedMoneyReply(c, amount, { s: "s", m });
    }),
  );
};
