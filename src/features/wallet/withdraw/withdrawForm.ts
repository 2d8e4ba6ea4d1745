import { useQuery } from "@tanstack/react-query";
import { parseLimit } from "~/core/amounts";
import { fetchData } from "~/core/api/fetchData";
import { queryClient } from "~/core/api/queryClient";
import { type AccountChoices, readBanks, readWallets } from "~/core/records/accountProvider";
import { flag, idOf, listOf, object, type Raw, text, ungrouped } from "~/core/records/read";
import { useWhileLoggedIn } from "~/core/session";
import { useIsMoneyPending } from "../useIsMoneyPending";

/** An account that the site already pays out to. */
type KnownAccount = { id: string; name: string; number?: string };

/** A chain that a token can be sent over. */
type CryptoNetwork = { name: string; detail: string };

/** All that a withdrawal needs to know. Banks and e-wallets are those where an account may be new. */
export type WithdrawForm = AccountChoices & {
  fullName?: string;
  min?: number;
  max?: number;
  accounts: KnownAccount[];
  /** The company that sends crypto money, with its tokens; nothing where the site has none. */
  crypto?: { gateway: string; networks: Record<string, CryptoNetwork[]> };
  /** A promotion has to end first. */
  promotionRuns: boolean;
  /** HTML. */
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

/** The only company whose form this client knows. */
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
    accounts: listOf(ungrouped(data.user_banks, "provider_name"), readKnownAccount),
    banks: flag(data.user_bank_add_status) ? readBanks(data.banks) : undefined,
    wallets: flag(data.user_ewallet_add_status) ? readWallets(data.fund_methods) : undefined,
    crypto:
      data.ext_withdraw === knownGateway
        ? { gateway: knownGateway, networks: Object.fromEntries(networks) }
        : undefined,
    promotionRuns: flag(data.is_user_promotion, false),
    notice: text(data.withdraw_notice),
  };
};

const queryKey = ["account/withdrawal"];

/** Asked for whenever the form opens. */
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

export const renewWithdrawForm = () => queryClient.invalidateQueries({ queryKey });
