/*
 * Answers the requests of the withdrawal form: it delivers the form's data with a fresh token,
 * checks an amount against a wallet, and takes the submitted form. The amount check and the
 * submission share validateAmount, so both apply the same limits. A submission has to pass the
 * token, the promotion setting, the amount and the destination in that order, and an account or
 * transaction is saved only after the last of them. The table of crypto tokens both fills the form
 * and decides which networks are accepted.
 */
import { banks, eWallets } from "./accountProviders.ts";
import type { Account, Wallet } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { consumeFormToken, createFormToken } from "./formToken.ts";
import { formatAmount, recordTransaction, settleLater } from "./money.ts";
import { refusedAmount, sendMoneyResponse } from "./moneyErrors.ts";
import { createAccountEntry, saveAccount, validateAccount } from "./receivingAccounts.ts";
import { readJson } from "./requestBody.ts";
import { requirePlayer } from "./sessions.ts";
import type { Site } from "./site.ts";

/**
 * Both limits are inclusive: 50,000 and 10,000,000 pass, 49,999 and 10,000,001 don't.
 */
const minAmount = 50_000;
const maxAmount = 10_000_000;

const createNetwork = (token: string, name: string, credit: number) => ({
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
const tokens: Record<string, ReturnType<typeof createNetwork>[]> = {
  USDT: [createNetwork("USDT", "TRC20", 16_240.5), createNetwork("USDT", "ERC20", 16_180.25)],
  BTC: [createNetwork("BTC", "BTC", 1_712_000_000)],
};

const refusedMessage = "This amount can't be paid out.";

/**
 * Maps the wallet_type of a request to a key of player.wallets. A type such as "bonus" gives
 * undefined, which validateAmount refuses.
 */
const walletsByType: Record<string, Wallet> = { game: "main", referral: "referral" };

/**
 * Returns the message for the player, or undefined if the amount can be withdrawn. The callers'
 * Number() turns a missing or non-numeric field into NaN, which fails the integer check; an empty
 * text becomes 0 and fails the minimum instead.
 */
const validateAmount = (player: Account, wallet: Wallet | undefined, amount: number) => {
  if (!wallet || !Number.isInteger(amount)) return "Please enter an amount.";
  if (amount < minAmount || amount > maxAmount)
    return `Please take between IDR ${formatAmount(minAmount)} and IDR ${formatAmount(maxAmount)}.`;
  // An amount equal to the balance is allowed. With 125,000.50 in the wallet, 125,000 passes and
  // 125,001 doesn't.
  return amount > player.wallets[wallet] ? "Your balance is too low." : undefined;
};

type Fields = Record<string, unknown>;

/** Returns the method for the transaction, or the validation errors. */
const validateDestination = (
  site: Site,
  player: Account,
  fields: Fields,
): { method?: string; errors?: object } => {
  switch (fields.withdrawType) {
    case "existing": {
      // Searches only this player's accounts, so another player's id is refused like an unknown
      // one.
      const account = player.receivingAccounts.find(({ id }) => id === fields.user_acc_id);
      if (!account || account.isClosed)
        return { errors: { user_acc_id: ["Please choose one of your accounts."] } };
      return { method: account.provider };
    }
    case "new": {
      const [method, provider, number] = [
        String(fields.acc_type),
        String(fields.new_bank),
        String(fields.acc_no),
      ];
      // An empty object means that the account is valid. Nothing is saved yet: the submission does
      // that once this function has returned the provider as the method.
      const errors = validateAccount(site, method, provider, number);
      return Object.keys(errors).length > 0 ? { errors } : { method: provider };
    }
    case "coin2pay": {
      // An unknown token gives undefined here and is refused like an unknown network. BTC with
      // TRC20 fails, because only USDT lists TRC20.
      const isKnownNetwork = tokens[String(fields.crypto_token)]?.some(
        ({ Network }) => Network === fields.crypto_network,
      );
      if (!isKnownNetwork) return { errors: { crypto_network: ["Please choose a token and its network."] } };
      if (!/^[a-z\d]{26,100}$/i.test(String(fields.crypto_address)))
        return { errors: { crypto_address: ["This is not the address of a wallet."] } };
      return { method: `${fields.crypto_token} ${fields.crypto_network}` };
    }
    default:
      return { errors: { withdrawType: ["Please choose where the money is to go."] } };
  }
};

export const addWithdrawalEndpoints = (backOffice: BackOffice, site: Site) => {
  backOffice.get(
    "/account/withdrawal",
    requirePlayer((c, player) => {
      const accounts = player.receivingAccounts.map(createAccountEntry);
      const filterByMethod = (wanted: number) =>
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
          min_wd: minAmount,
          max_wd: maxAmount,
          fund_methods: Object.fromEntries(eWallets.map((wallet) => [wallet.provider_name_slug, wallet])),
          has_ewallet: true,
          has_pulsa: true,
          ext_withdraw: "coin2pay",
          // The keys are the numbers of the methods: 5 for banks, 7 for e-wallets.
          banks: { 5: banks },
          user_banks: { 5: filterByMethod(5), 7: filterByMethod(7) },
          withdraw_token: createFormToken(c.var.session),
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
    requirePlayer(async (c, player) => {
      const { amount, wallet_type } = await readJson(c);
      // The refused amount is compared first, because validateAmount knows nothing of it and would
      // judge it like any other.
      const error =
        Number(amount) === refusedAmount
          ? refusedMessage
          : validateAmount(player, walletsByType[String(wallet_type)], Number(amount));
      return error ? c.text(error) : c.json(true);
    }),
  );

  backOffice.post(
    "/withdraw-submit",
    requirePlayer(async (c, player) => {
      const fields = await readJson(c);
      const wallet = walletsByType[String(fields.wallet_type)];
      const amount = Number(fields.amount);
      // This check comes first, so a token is used up even if a later check refuses the
      // submission. The player then needs a newly loaded form for the next attempt.
      if (!consumeFormToken(c.var.session, fields.withdraw_token))
        return c.json({ s: "f", m: "This form has run out. Please open it again." });
      if (site.settings.withdrawals === "promotion")
        return c.json({ s: "f", m: "Your promotion has not ended yet." });
      const error = validateAmount(player, wallet, amount);
      if (error || !wallet) return c.json({ s: "f", m: error });
      const { method, errors } =
        amount === refusedAmount
          ? { errors: { amount: [refusedMessage] } }
          : validateDestination(site, player, fields);
      // A refused destination, like the simulated refusal, has status 422 and errors by field,
      // while the refusals above have status 200 with s and m.
      if (!method) return c.json({ message: "The given data was invalid.", errors }, 422);

      // Waits until the checks have passed, so that a refused withdrawal leaves no account behind.
      // For a new account, method holds the provider's name.
      if (fields.withdrawType === "new")
        saveAccount(player, String(fields.acc_type), method, String(fields.acc_name), String(fields.acc_no));
      settleLater(site, recordTransaction(site, player, { amount, method, from: wallet }));
      const m = `Your withdrawal of IDR ${formatAmount(amount)} is on its way.`;
      return sendMoneyResponse(c, amount, { s: "s", m });
    }),
  );
};
