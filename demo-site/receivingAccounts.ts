import { banks, holderRule, isHolderName, isProvider, wallets } from "./accountProviders.ts";
import { type Account, type ReceivingAccount, receivingAccount } from "./accounts.ts";
import { accountNumberObjection } from "./availability.ts";
import type { BackOffice } from "./backOffice.ts";
import { jsonFields } from "./requestBody.ts";
import { forPlayer } from "./sessions.ts";
import type { Site } from "./site.ts";

/** A player's account as the lists of the money pages have it. */
export const accountEntry = ({ id, method, provider, holder, number, closed }: ReceivingAccount) => ({
  _id: { $oid: id },
  provider_name: provider,
  acc_name: holder,
  acc_no: number,
  method: Number(method),
  status: closed ? 0 : 1,
  created_at: { $date: { $numberLong: "1704875400000" } },
  method_name: method === "7" ? "E-wallet" : "Bank",
  id,
});

/** What speaks against a new account, by the field that it concerns. */
export const accountObjections = (site: Site, method: string, provider: string, number: string) => {
  const numberObjection = accountNumberObjection(site, number);
  return {
    ...(!isProvider(method, provider) && { new_bank: ["Please choose a bank or an e-wallet."] }),
    ...(numberObjection && { acc_no: [numberObjection] }),
  };
};

export const keepAccount = (
  player: Account,
  method: string,
  provider: string,
  holder: string,
  number: string,
) => {
  player.receivingAccounts.push(receivingAccount(method === "7" ? "7" : "5", provider, holder, number));
  player.firstName ||= holder;
};

/** New accounts of players: what the forms offer, and what is sent from them. */
export const addReceivingAccounts = (backOffice: BackOffice, site: Site) => {
  backOffice.get(
    "/regaccform",
    forPlayer((c, player) =>
      c.json({
        new_fund_banks_list: Object.fromEntries(
          wallets.map(({ provider_name }) => [provider_name, provider_name]),
        ),
        bank_arr: Object.values(banks),
        user_full_name: player.firstName,
        is_user_allow_e_wallet: true,
        is_user_allow_bank: true,
      }),
    ),
  );

  backOffice.get(
    "/register-acc",
    forPlayer((c, player) =>
      c.json({
        data: {
          fullName: player.firstName,
          agent_banks: banks,
          new_fund_banks_list: wallets.map((wallet, place) => ({
            ...wallet,
            id: { $oid: `wallet${place}` },
          })),
          is_user_allow_bank: true,
          is_user_allow_e_wallet: true,
          ...holderRule,
        },
      }),
    ),
  );

  backOffice.post(
    "/add-user-bank",
    forPlayer(async (c, player) => {
      const sent = await jsonFields(c);
      const [method, provider, holder, number] = ["method", "new_bank", "acc_name", "acc_no"].map((name) =>
        String(sent[name] ?? ""),
      ) as [string, string, string, string];
      const errors = {
        ...accountObjections(site, method, provider, number),
        ...(!isHolderName(holder) && { acc_name: ["This is not the name of an account holder."] }),
      };
      if (Object.keys(errors).length > 0)
        return c.json({ message: "The given data was invalid.", errors }, 422);
      keepAccount(player, method, provider, holder, number);
      return c.json({ m: "Your account has been added.", data: player.receivingAccounts.map(accountEntry) });
    }),
  );

  backOffice.post(
    "/registerEwalletAccount",
    forPlayer(async (c, player) => {
      const { fullName, mobileno, provider_id } = await jsonFields(c);
      const [provider, number] = [String(provider_id ?? ""), String(mobileno ?? "")];
      const [objection] = Object.values(accountObjections(site, "7", provider, number)).flat();
      if (objection) return c.json({ message: objection }, 422);
      keepAccount(player, "7", provider, String(fullName ?? ""), number);
      const accounts = player.receivingAccounts.filter(({ method }) => method === "7");
      return c.json({
        data: {
          UserBankInfo: accounts.map(({ provider, holder, number }, place) => ({
            AccountNo: number,
            AccHolderName: holder,
            BankID: place + 1,
            BankName: provider,
            BankCode: "",
            Status: 1,
          })),
        },
      });
    }),
  );
};
