import { skipToken, useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useDraftState, useField, useTextField } from "~/controls/fields/useField";
import type { CheckedField } from "~/controls/fields/useSubmission";
import { requestPostQuery } from "~/core/api/client";
import { availabilityFault, debounceTyping } from "~/core/availability";
import { type Fault, faultText } from "~/core/fieldRules";
import { useReceivingAccount } from "~/money/useReceivingAccount";
import { invalidAddressFault, isMistyped, walletAddressFault } from "./walletAddress";
import { type Destination, type SourceWallet, withdrawAmountFault, withdrawalFields } from "./withdrawal";
import type { WithdrawForm } from "./withdrawForm";

/** What the site has against an amount. `undefined` without any answer: it checks again once the form is sent. */
const useAmountRefusal = (amount: number | undefined, wallet: SourceWallet): Fault | undefined => {
  const { data } = useQuery({
    queryKey: ["checkWalletAmount", wallet, amount],
    queryFn: amount
      ? async ({ signal }) => {
          await debounceTyping(signal);
          const json = { amount: String(amount), wallet_type: wallet };
          const reply = await requestPostQuery("checkWalletAmount", { json });
          return { refusal: availabilityFault(reply, "WithdrawalAmountMoreThenWallet") };
        }
      : skipToken,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  });
  return data?.refusal;
};

/** Shows what is wrong with a field, but only `fault` keeps the form from being sent. */
const check = ({ findFault, inputRef }: CheckedField, fault: Fault | false | undefined) => ({
  inputRef,
  findFault: async () => {
    await findFault();
    return fault || undefined;
  },
});

const picked = (fault: Fault, offered: string[], draftKey: string) => ({
  rule: (value: string | undefined) => (value ? undefined : fault),
  offered,
  draftKey,
});

/** What the player fills in. `balance` of the chosen wallet is absent while nobody knows it. */
export const useWithdrawal = (form: WithdrawForm, wallet: SourceWallet, balance: number | undefined) => {
  const { accounts, crypto } = form;

  const amount = useField<number | undefined>(undefined, {
    rule: (typed) => withdrawAmountFault(typed, { ...form, balance }),
    draftKey: "withdrawal amount",
  });
  const wanted = amount.value;
  const amountIsFine = !withdrawAmountFault(wanted, { ...form, balance });
  const refusal = useAmountRefusal(amountIsFine ? wanted : undefined, wallet);

  const known = useField<string | undefined, HTMLButtonElement>(undefined, {
    ...picked(
      "ValidWithdrawBankError",
      accounts.map(({ id }) => id),
      "withdrawal account",
    ),
    onlyOne: true,
  });
  const fresh = useReceivingAccount(form, undefined, "withdrawal");
  /** The player's own accounts first, also when he has none yet. */
  const ways = [
    "existing" as const,
    ...(fresh.kinds.length > 0 ? ["new" as const] : []),
    ...(crypto ? ["crypto" as const] : []),
  ];
  const [chosen, choose] = useDraftState<Destination["to"] | undefined>(undefined, "withdrawal way");
  const to = ways.find((way) => way === chosen) ?? ((accounts.length === 0 && ways[1]) || "existing");

  const tokens = Object.keys(crypto?.networks ?? {});
  const token = useField<string | undefined, HTMLButtonElement>(
    undefined,
    picked("Please select Token", tokens, "withdrawal token"),
  );
  const networks = crypto?.networks[token.value ?? ""] ?? [];
  const network = useField<string | undefined, HTMLButtonElement>(
    undefined,
    picked(
      "Please select Token network",
      networks.map(({ name }) => name),
      "withdrawal network",
    ),
  );
  const [mistyped, setMistyped] = useState<string>();
  const address = useTextField({
    rule: (typed) =>
      walletAddressFault(typed, network.value) ??
      (typed === mistyped ? invalidAddressFault(network.value ?? "") : undefined),
    // Only the blanks around it go: one within parts the address from something else.
    tidy: (typed) => typed.trim(),
    draftKey: "withdrawal address",
  });
  const checkedAddress: CheckedField = {
    inputRef: address.inputRef,
    findFault: async () => {
      const fault = await address.findFault();
      if (fault || !(await isMistyped(address.value, network.value))) return fault;
      setMistyped(address.value);
      return invalidAddressFault(network.value ?? "");
    },
  };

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
    crypto: [enough, token, network, checkedAddress],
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
      tokens,
      networks,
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
