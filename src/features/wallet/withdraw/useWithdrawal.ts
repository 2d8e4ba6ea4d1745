import { skipToken, useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useField, useTextField } from "~/controls/fields/useField";
import type { CheckedField } from "~/controls/fields/useSubmission";
import { requestPostJson } from "~/core/api/client";
import { afterTyping } from "~/core/availability";
import { type Fault, faultText, refusalIn, withoutBlanks } from "~/core/fieldRules";
import { useReceivingAccount } from "~/money/useReceivingAccount";
import {
  type Destination,
  type SourceWallet,
  walletAddressFault,
  withdrawAmountFault,
  withdrawalFields,
} from "./withdrawal";
import type { WithdrawForm } from "./withdrawForm";

/** What the site has against an amount. Without any answer, nothing: it checks again once the form is sent. */
const useAmountRefusal = (amount: number | undefined, wallet: SourceWallet): Fault | undefined => {
  const { data } = useQuery({
    queryKey: ["checkWalletAmount", wallet, amount],
    queryFn: amount
      ? async ({ signal }) => {
          await afterTyping(signal);
          const fields = { amount: String(amount), wallet_type: wallet };
          const { body } = await requestPostJson("checkWalletAmount", fields);
          return { refusal: refusalIn(body, "WithdrawalAmountMoreThenWallet") };
        }
      : skipToken,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  });
  return data?.refusal;
};

/** Says what is wrong with a field, but only `fault` keeps the form back. */
const check = ({ findFault, inputRef }: CheckedField, fault: Fault | false | undefined) => ({
  inputRef,
  findFault: async () => {
    await findFault();
    return fault || undefined;
  },
});

const picked = (fault: Fault) => ({ rule: (value: string | undefined) => (value ? undefined : fault) });

/** What the player fills in. `balance` of the chosen wallet is absent while nobody knows it. */
export const useWithdrawal = (form: WithdrawForm, wallet: SourceWallet, balance: number | undefined) => {
  const { accounts, crypto } = form;

  const amount = useField<number | undefined>(undefined, {
    rule: (typed) => withdrawAmountFault(typed, { ...form, balance }),
  });
  const wanted = amount.value;
  const amountIsFine = !withdrawAmountFault(wanted, { ...form, balance });
  const refusal = useAmountRefusal(amountIsFine ? wanted : undefined, wallet);

  const known = useField<string | undefined, HTMLButtonElement>(
    accounts.length === 1 ? accounts[0]?.id : undefined,
    { rule: (id) => (accounts.some((account) => account.id === id) ? undefined : "ValidWithdrawBankError") },
  );
  const fresh = useReceivingAccount(form);
  /** The player's own accounts first, also when he has none yet. */
  const ways = [
    "existing" as const,
    ...(fresh.kinds.length > 0 ? ["new" as const] : []),
    ...(crypto ? ["crypto" as const] : []),
  ];
  const [to, choose] = useState<Destination["to"]>((accounts.length === 0 && ways[1]) || "existing");

  const token = useField<string | undefined, HTMLButtonElement>(undefined, picked("Please select Token"));
  const network = useField<string | undefined, HTMLButtonElement>(
    undefined,
    picked("Please select Token network"),
  );
  const address = useTextField({ rule: walletAddressFault, tidy: withoutBlanks });

  const number = fresh.number.value;
  const enough = check(
    amount,
    !!wanted && balance !== undefined && wanted > balance && "WithdrawalAmountMoreThenWallet",
  );
  const checks: Record<Destination["to"], CheckedField[]> = {
    existing: [enough, known],
    new: [
      check(fresh.number, !number && "AccountNumberValidToast"),
      enough,
      check(fresh.provider, !fresh.provider.value && "ValidWithdrawBankError"),
      check(fresh.number, number === "0" && "AccountNumberValidToast"),
    ],
    crypto: [enough, token, network, address],
  };

  const destinations: Record<Destination["to"], Destination> = {
    existing: { to: "existing", accountId: known.value ?? "" },
    new: { to: "new", ...fresh.entered },
    crypto: {
      to: "crypto",
      token: token.value ?? "",
      network: network.value ?? "",
      address: address.value,
    },
  };
  return {
    to,
    choose,
    ways,
    amount: { ...amount.props, error: amount.props.error || faultText(refusal) },
    known,
    fresh,
    cryptoWallet: {
      token,
      network,
      address,
      tokens: Object.keys(crypto?.networks ?? {}),
      networks: crypto?.networks[token.value ?? ""] ?? [],
      chooseToken: (name: string) => {
        token.props.onChange(name);
        network.clear();
      },
    },
    checks: [check(amount, !wanted && "ValidWithdrawAmountError"), ...checks[to]],
    fields: () => withdrawalFields(wanted ?? 0, wallet, destinations[to], form),
  };
};

export type Withdrawal = ReturnType<typeof useWithdrawal>;
