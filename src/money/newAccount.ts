import { answerTo } from "~/core/api/answerTo";
import { requestPostJson } from "~/core/api/client";
import { queryClient } from "~/core/api/queryClient";
import { type AccountKind, accountMethods } from "~/core/availability";
import { text } from "~/core/records/read";

export type NewAccount = { kind: AccountKind; provider: string; holder: string; number: string };

/** Adds an account that the site may pay out to. */
export const addAccount = ({ kind, provider, holder, number }: NewAccount) =>
  answerTo(
    requestPostJson("add-user-bank", {
      method: accountMethods[kind],
      acc_no: number,
      new_bank: provider,
      acc_name: holder,
    }),
    {
      // A yes lists the accounts that there are now.
      accepts: ({ all }) => (text(all.message) || text(all.m) ? !text(all.message) && !!all.data : undefined),
      unknown: "accountOutcomeUnknown",
    },
  );

/** Another door for e-wallets alone. */
export const addWallet = ({ provider, holder, number }: NewAccount) =>
  answerTo(
    requestPostJson("registerEwalletAccount", {
      fullName: holder,
      mobileno: number,
      provider_id: provider,
      acc_type: Number(accountMethods.wallet),
    }),
    {
      accepts: ({ message, all }, status) => status === 200 && !message && !!all.data,
      unexplained: "Bank Registration failed!",
      unknown: "accountOutcomeUnknown",
    },
  );

/** Forms that list the player's accounts. */
const lists = ["account/deposit", "account/load_deposit_form", "account/withdrawal", "activate-referral"];

export const refreshAccountLists = () =>
  Promise.all(lists.map((path) => queryClient.invalidateQueries({ queryKey: [path] })));
