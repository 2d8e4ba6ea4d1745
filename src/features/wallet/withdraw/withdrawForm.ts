import { useQuery } from "@tanstack/react-query";
import { useIsMoneyPending } from "~/controls/useSiteMutation";
import { parseLimit } from "~/core/amounts";
import { fetchData } from "~/core/api/fetchData";
import { queryClient } from "~/core/api/queryClient";
import { type AccountChoices, readBanks, readWallets } from "~/core/records/accountProvider";
import { flag, flattenGroups, idOf, listOf, object, type Raw, text } from "~/core/records/read";
import { useWhileLoggedIn } from "~/core/session";

/** An account that the site already knows and can pay out to. */
type KnownAccount = { id: string; name: string; number?: string };

/** A blockchain over which a token can be sent. */
type CryptoNetwork = { name: string; detail: string };

/** Options of the withdrawal form. `banks` and `wallets` are for adding a new account. */
export type WithdrawForm = AccountChoices & {
  fullName?: string;
  min?: number;
  max?: number;
  accounts: KnownAccount[];
  /** The gateway for crypto withdrawals, with the networks of each token. Absent if the site has none. */
  crypto?: { gateway: string; networks: Record<string, CryptoNetwork[]> };
  /** The player has an active promotion, which blocks withdrawals until it ends. */
  promotionRunning: boolean;
  /** The site's notice about withdrawals, as HTML. */
  notice?: string;
};

const readKnownAccount = (raw: Raw): KnownAccount | undefined => {
  const id = idOf(raw);
  return id && flag(raw.status)
    ? { id, name: text(raw.provider_name) ?? "", number: text(raw.acc_no) }
    : undefined;
};

const readNetwork = (raw: Raw): CryptoNetwork | undefined => {
  const name = text(raw.Network);
  return name ? { name, detail: text(raw.Network_detail) ?? name } : undefined;
};

/** The only crypto gateway that the client supports. */
const knownGateway = "coin2pay";

export const readWithdrawForm = (value: unknown): WithdrawForm | undefined => {
  const data = object(value);
  if (!data) return undefined;
  const networks = Object.entries(object(data.cryptoTokenList) ?? {}).map(([token, rates]) => [
    token,
    listOf(rates, readNetwork),
  ]);
  return {
    fullName: text(data.user_full_name),
    min: parseLimit(data.min_wd),
    max: parseLimit(data.max_wd),
    accounts: listOf(flattenGroups(data.user_banks, "provider_name"), readKnownAccount),
    banks: flag(data.user_bank_add_status) ? readBanks(data.banks) : undefined,
    wallets: flag(data.user_ewallet_add_status) ? readWallets(data.fund_methods) : undefined,
    crypto:
      data.ext_withdraw === knownGateway
        ? { gateway: knownGateway, networks: Object.fromEntries(networks) }
        : undefined,
    promotionRunning: flag(data.is_user_promotion, false),
    notice: text(data.withdraw_notice),
  };
};

const queryKey = ["account/withdrawal"];

/** Refetches each time the form opens. */
export const useWithdrawForm = () => {
  const whileLoggedIn = useWhileLoggedIn();
  return useQuery({
    queryKey,
    queryFn: () => fetchData("account/withdrawal", readWithdrawForm),
    enabled: !useIsMoneyPending() && whileLoggedIn,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  });
};

export const refetchWithdrawForm = () => queryClient.invalidateQueries({ queryKey });
