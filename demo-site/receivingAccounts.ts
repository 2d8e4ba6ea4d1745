/*
 * Lets players add bank accounts and e-wallets to `player.receivingAccounts`. Two GET endpoints
 * supply the choices for the forms, in different shapes. Both POST endpoints turn the fields of
 * the body into text, pass them to `validateAccount` and answer with status 422 on an error,
 * before anything is stored. `saveAccount` checks nothing itself, so validation has to come first.
 */
import { banks, eWallets, holderNameRule, isKnownProvider, isValidHolderName } from "./accountProviders.ts";
import { type Account, createReceivingAccount, type ReceivingAccount } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { validateAccountNumber } from "./fieldValidation.ts";
import { readJson } from "./requestBody.ts";
import { requirePlayer } from "./sessions.ts";
import type { Site } from "./site.ts";

/** A player's account in the format of the back office. */
export const createAccountEntry = ({ id, method, provider, holder, number, isClosed }: ReceivingAccount) => ({
  _id: { $oid: id },
  provider_name: provider,
  acc_name: holder,
  acc_no: number,
  method: Number(method),
  status: isClosed ? 0 : 1,
  created_at: { $date: { $numberLong: "1704875400000" } },
  method_name: method === "7" ? "E-wallet" : "Bank",
  id,
});

/** Returns the validation errors of a new account, by field. */
export const validateAccount = (site: Site, method: string, provider: string, number: string) => {
  const numberError = validateAccountNumber(site, number);
  // Spreading a falsy value adds no key. A valid account therefore gives an empty object, and
  // callers can simply look for entries.
  return {
    ...(!isKnownProvider(method, provider) && { new_bank: ["Please choose a bank or an e-wallet."] }),
    ...(numberError && { acc_no: [numberError] }),
  };
};

export const saveAccount = (
  player: Account,
  method: string,
  provider: string,
  holder: string,
  number: string,
) => {
  // A method other than "7" is stored as "5".
  player.receivingAccounts.push(createReceivingAccount(method === "7" ? "7" : "5", provider, holder, number));
  // The holder becomes the player's first name only while that is empty. Later accounts don't
  // change it.
  player.firstName ||= holder;
};

/** Forms for new receiving accounts, and the requests that add them. */
export const addReceivingAccountEndpoints = (backOffice: BackOffice, site: Site) => {
  // Here the wallets are an object whose keys and values are both the provider's name, and the
  // banks are an array without their keys.
  backOffice.get(
    "/regaccform",
    requirePlayer((c, player) =>
      c.json({
        new_fund_banks_list: Object.fromEntries(
          eWallets.map(({ provider_name }) => [provider_name, provider_name]),
        ),
        bank_arr: Object.values(banks),
        user_full_name: player.firstName,
        is_user_allow_e_wallet: true,
        is_user_allow_bank: true,
      }),
    ),
  );

  // Here the banks keep their keys, and the wallets are an array. Their ids come from the
  // position, `wallet0` for the first, so another order of `eWallets` changes them.
  backOffice.get(
    "/register-acc",
    requirePlayer((c, player) =>
      c.json({
        data: {
          fullName: player.firstName,
          agent_banks: banks,
          new_fund_banks_list: eWallets.map((wallet, index) => ({
            ...wallet,
            id: { $oid: `wallet${index}` },
          })),
          is_user_allow_bank: true,
          is_user_allow_e_wallet: true,
          ...holderNameRule,
        },
      }),
    ),
  );

  backOffice.post(
    "/add-user-bank",
    requirePlayer(async (c, player) => {
      const fields = await readJson(c);
      // A missing field or null becomes an empty string. Without the fallback, `String` would turn
      // it into the word "undefined" or "null", which the checks would take for input.
      const [method, provider, holder, number] = ["method", "new_bank", "acc_name", "acc_no"].map((name) =>
        String(fields[name] ?? ""),
      ) as [string, string, string, string];
      // The results of all checks are merged, so the client can mark several wrong fields at once.
      const errors = {
        ...validateAccount(site, method, provider, number),
        ...(!isValidHolderName(holder) && { acc_name: ["This is not the name of an account holder."] }),
      };
      if (Object.keys(errors).length > 0)
        return c.json({ message: "The given data was invalid.", errors }, 422);
      saveAccount(player, method, provider, holder, number);
      // The answer contains the whole list with the new account, not just the new entry.
      return c.json({
        m: "Your account has been added.",
        data: player.receivingAccounts.map(createAccountEntry),
      });
    }),
  );

  backOffice.post(
    "/registerEwalletAccount",
    requirePlayer(async (c, player) => {
      const { fullName, mobileno, provider_id } = await readJson(c);
      const [provider, number] = [String(provider_id ?? ""), String(mobileno ?? "")];
      // This endpoint reports a single message. The provider's error comes first in the object, so
      // it hides an error in the number if both are wrong.
      const [error] = Object.values(validateAccount(site, "7", provider, number)).flat();
      if (error) return c.json({ message: error }, 422);
      saveAccount(player, "7", provider, String(fullName ?? ""), number);
      // Banks are left out before the numbering. A bank followed by two wallets gives the wallets
      // the values 1 and 2 as `BankID`.
      const accounts = player.receivingAccounts.filter(({ method }) => method === "7");
      return c.json({
        data: {
          UserBankInfo: accounts.map(({ provider, holder, number }, index) => ({
            AccountNo: number,
            AccHolderName: holder,
            BankID: index + 1,
            BankName: provider,
            BankCode: "",
            Status: 1,
          })),
        },
      });
    }),
  );
};
