import { requestPostJson } from "~/core/api/client";
import { isSuccessStatus } from "~/core/api/errors";
import { resolveMoneyOutcome, resolveOutcome } from "~/core/api/outcome";
import type { ApiPath } from "~/core/api/paths";
import { queryClient } from "~/core/api/queryClient";
import { type AccountKind, accountMethods } from "~/core/records/accountProvider";
import type { DepositInfo } from "./depositInfo";
import { tellOutcome } from "./tellOutcome";

export type NewAccount = { kind: AccountKind; provider: string; holder: string; number: string };

const addAccount = ({ kind, provider, holder, number }: NewAccount) =>
  resolveMoneyOutcome(
    requestPostJson("add-user-bank", {
      method: accountMethods[kind],
      acc_no: number,
      new_bank: provider,
      acc_name: holder,
    }),
    {
      // A yes may come without its sign: then it lists the accounts that there are now.
      accepts: ({ accepted, message, all }) => accepted ?? (message ? !!all.data : undefined),
      unknown: "accountOutcomeUnknown",
    },
  );

/** The site has another address for e-wallets alone. */
const addWallet = ({ provider, holder, number }: NewAccount) =>
  resolveOutcome(
    requestPostJson("registerEwalletAccount", {
      fullName: holder,
      mobileno: number,
      provider_id: provider,
      acc_type: Number(accountMethods.wallet),
    }),
    {
      accepts: ({ accepted, message, all }, status) =>
        accepted ?? (isSuccessStatus(status) && !message && !!all.data),
      unexplained: "Bank Registration failed!",
      unknown: "accountOutcomeUnknown",
    },
  );

/** Whatever lists the player's accounts. */
const lists: ApiPath[] = [
  "account/deposit",
  "account/load_deposit_form",
  "account/withdrawal",
  "activate-referral",
];

/**
 * Adds an account that the site may pay out to, and tells what came of it. When there may be one more now, `onSent` is
 * called, and all lists of accounts are asked for anew.
 */
export const registerAccount = async (
  account: NewAccount,
  { viaWalletEndpoint = false, onSent }: { viaWalletEndpoint?: boolean; onSent: (added: boolean) => void },
): Promise<void> => {
  const answer = await (viaWalletEndpoint ? addWallet : addAccount)(account);
  if (!answer) return;
  const { outcome, message = "Bank Registered Successfully!" } = answer;
  void tellOutcome({ ...answer, message });
  if (outcome !== "accepted" && outcome !== "unknown") return;
  const added = outcome === "accepted";
  // What the site has said counts at once: its next answer may come late, or not at all.
  if (added)
    queryClient.setQueryData<DepositInfo>(
      ["account/deposit"],
      (info) => info && { ...info, accountMissing: false },
    );
  onSent(added);
  // Nobody waits for the lists: on a bad line they take a minute.
  for (const path of lists) void queryClient.invalidateQueries({ queryKey: [path] });
};
