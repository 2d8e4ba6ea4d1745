import { requestPostJson } from "~/core/api/client";
import { isSuccessStatus } from "~/core/api/errors";
import { resolveOutcome, resolveOutcomeByMessage } from "~/core/api/outcome";
import type { ApiPath } from "~/core/api/paths";
import { queryClient } from "~/core/api/queryClient";
import { type AccountKind, accountMethods } from "~/core/records/accountProvider";
import type { DepositInfo } from "./depositInfo";
import { showOutcome } from "./showOutcome";

export type NewAccount = { kind: AccountKind; provider: string; holder: string; number: string };

const addAccount = ({ kind, provider, holder, number }: NewAccount) =>
  resolveOutcomeByMessage(
    requestPostJson("add-user-bank", {
      method: accountMethods[kind],
      acc_no: number,
      new_bank: provider,
      acc_name: holder,
    }),
    {
      // A success response may lack the success flag, but then it lists the player's accounts in `data`.
      accepts: ({ accepted, message, all }) => accepted ?? (message ? !!all.data : undefined),
      unknownMessage: "accountOutcomeUnknown",
    },
  );

/** Like `addAccount`, for the separate endpoint for e-wallets. */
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
      refusedMessage: "Bank Registration failed!",
      unknownMessage: "accountOutcomeUnknown",
    },
  );

/** Endpoints whose responses depend on the player's accounts. */
const accountListPaths: ApiPath[] = [
  "account/deposit",
  "account/load_deposit_form",
  "account/withdrawal",
  "activate-referral",
];

/**
 * Adds an account that the site can pay out to, and shows the outcome. If the account has been added or may have been,
 * `onSent` is called and all lists of accounts are refetched.
 */
export const registerAccount = async (
  account: NewAccount,
  { viaWalletEndpoint = false, onSent }: { viaWalletEndpoint?: boolean; onSent: (added: boolean) => void },
): Promise<void> => {
  const result = await (viaWalletEndpoint ? addWallet : addAccount)(account);
  if (!result) return;
  const { outcome, message = "Bank Registered Successfully!" } = result;
  void showOutcome({ ...result, message });
  if (outcome !== "accepted" && outcome !== "unknown") return;
  const added = outcome === "accepted";
  // Updates the cached data immediately, because the refetch may be slow or fail.
  if (added)
    queryClient.setQueryData<DepositInfo>(
      ["account/deposit"],
      (info) => info && { ...info, accountMissing: false },
    );
  onSent(added);
  // Not awaited, because on a slow connection the refetch can take a minute.
  for (const path of accountListPaths) void queryClient.invalidateQueries({ queryKey: [path] });
};
