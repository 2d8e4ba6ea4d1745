/*
 * Holds the input of a withdrawal and turns it into checks and request fields. The fields of all
 * methods exist at the same time, so switching between methods loses nothing, but only the chosen
 * method contributes to the checks and the request. Entered values are kept as drafts under their
 * own keys. Apart from these checks, the back office is asked about a valid amount while the
 * player types; its answer is displayed but doesn't block the form.
 */
import { skipToken, useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useDraftState, useField, useTextField } from "~/controls/fields/useField";
import type { CheckedField } from "~/controls/fields/useSubmission";
import { requestPostQuery } from "~/core/api/client";
import { availabilityError, debounceTyping } from "~/core/availability";
import { errorText, type ValidationError } from "~/core/fieldRules";
import { useReceivingAccount } from "~/money/useReceivingAccount";
import { hasInvalidChecksum, invalidAddressError, walletAddressError } from "./walletAddress";
import {
  buildWithdrawalFields,
  type Destination,
  type SourceWallet,
  withdrawAmountError,
} from "./withdrawal";
import type { WithdrawForm } from "./withdrawForm";

/**
 * Returns the error if the back office refuses an amount. If the request itself fails, no error is shown, because the
 * back office checks the amount again on submission.
 */
const useAmountRefusal = (amount: number | undefined, wallet: SourceWallet): ValidationError | undefined => {
  // The amount is part of the key, so each new amount is a separate query. A missing or zero
  // amount sends nothing. An answer stays valid while its amount is in the field and is dropped
  // afterwards.
  const { data } = useQuery({
    queryKey: ["checkWalletAmount", wallet, amount],
    queryFn: amount
      ? async ({ signal }) => {
          // When the amount changes, the query of the previous one is aborted through `signal`, so
          // intermediate values don't each cause a request.
          await debounceTyping(signal);
          const json = { amount: String(amount), wallet_type: wallet };
          const response = await requestPostQuery("checkWalletAmount", { json });
          // Wrapped in an object, because a query function must not return `undefined`, which here
          // means that the amount isn't refused.
          return { refusal: availabilityError(response, "WithdrawalAmountMoreThenWallet") };
        }
      : skipToken,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  });
  return data?.refusal;
};

/** Shows every error of a field, but only `error` blocks the form. */
const createCheck = ({ validate, inputRef }: CheckedField, error: ValidationError | false | undefined) => ({
  inputRef,
  // Runs the field's own validation for its display and ignores the result. For example, 49 with a
  // minimum of 50 may be marked in the field but is still sent.
  validate: async () => {
    await validate();
    return error || undefined;
  },
});

const buildSelectOptions = (error: ValidationError, offered: string[], draftKey: string) => ({
  rule: (value: string | undefined) => (value ? undefined : error),
  offered,
  draftKey,
});

/** State and validation of the withdrawal form. `balance` is `undefined` while it is unknown. */
export const useWithdrawal = (form: WithdrawForm, wallet: SourceWallet, balance: number | undefined) => {
  const { accounts, crypto } = form;

  const amount = useField<number | undefined>(undefined, {
    rule: (typed) => withdrawAmountError(typed, { ...form, balance }),
    draftKey: "withdrawal amount",
  });
  const enteredAmount = amount.value;
  // Only amounts that pass the local rule are worth a request to the back office.
  const isAmountValid = !withdrawAmountError(enteredAmount, { ...form, balance });
  const refusal = useAmountRefusal(isAmountValid ? enteredAmount : undefined, wallet);

  const knownAccount = useField<string | undefined, HTMLButtonElement>(undefined, {
    ...buildSelectOptions(
      "ValidWithdrawBankError",
      accounts.map(({ id }) => id),
      "withdrawal account",
    ),
    preselectSingle: true,
  });
  const newAccount = useReceivingAccount(form, undefined, "withdrawal");
  /** "existing" is always included, even if the player has no account yet. */
  const methods = [
    "existing" as const,
    ...(newAccount.kinds.length > 0 ? ["new" as const] : []),
    ...(crypto ? ["crypto" as const] : []),
  ];
  const [chosenMethod, chooseMethod] = useDraftState<Destination["to"] | undefined>(
    undefined,
    "withdrawal way",
  );
  // A chosen method counts only while it is offered. Otherwise players with accounts get
  // "existing", and players without get the next method: with only crypto available, `methods[1]`
  // is "crypto". If there is no second method, "existing" remains.
  const to =
    methods.find((method) => method === chosenMethod) ??
    ((accounts.length === 0 && methods[1]) || "existing");

  const tokens = Object.keys(crypto?.networks ?? {});
  const token = useField<string | undefined, HTMLButtonElement>(
    undefined,
    buildSelectOptions("Please select Token", tokens, "withdrawal token"),
  );
  const networks = crypto?.networks[token.value ?? ""] ?? [];
  const network = useField<string | undefined, HTMLButtonElement>(
    undefined,
    buildSelectOptions(
      "Please select Token network",
      networks.map(({ name }) => name),
      "withdrawal network",
    ),
  );
  // The last address that failed the checksum. The checksum is asynchronous and the field's rule
  // isn't, so the rule compares with this value. The error disappears as soon as the text is
  // edited.
  const [mistypedAddress, setMistypedAddress] = useState<string>();
  const address = useTextField({
    rule: (typed) =>
      walletAddressError(typed, network.value) ??
      (typed === mistypedAddress ? invalidAddressError(network.value ?? "") : undefined),
    // Removes spaces only at the start and end. A text with spaces inside is refused, because it contains more than the
    // address.
    sanitize: (typed) => typed.trim(),
    draftKey: "withdrawal address",
  });
  const checkedAddress: CheckedField = {
    inputRef: address.inputRef,
    // Checks the plain rule first and calculates the checksum only if it passes. The error is also
    // returned directly, because the new state takes effect only with the next render.
    validate: async () => {
      const error = await address.validate();
      if (error || !(await hasInvalidChecksum(address.value, network.value))) return error;
      setMistypedAddress(address.value);
      return invalidAddressError(network.value ?? "");
    },
  };

  const number = newAccount.number.value;
  // An unknown balance blocks nothing. With a balance of 1000.5, an amount of 1001 is stopped and
  // 1000 passes.
  const balanceCheck = createCheck(
    amount,
    !!enteredAmount && balance !== undefined && enteredAmount > balance && "WithdrawalAmountMoreThenWallet",
  );
  // The number appears twice under "new": a missing one is checked before the balance, a "0" only
  // after the provider.
  const checks: Record<Destination["to"], CheckedField[]> = {
    existing: [balanceCheck, knownAccount],
    new: [
      createCheck(newAccount.number, !number && "AccountNumberValidToast"),
      balanceCheck,
      createCheck(newAccount.provider, !newAccount.provider.value && "ValidWithdrawBankError"),
      createCheck(newAccount.number, number === "0" && "AccountNumberValidToast"),
    ],
    crypto: [balanceCheck, token, network, checkedAddress],
  };

  // Built for all methods, even incomplete ones. The empty fallbacks satisfy the types; the checks
  // of the chosen method stop a missing choice before it is sent.
  const destinations: Record<Destination["to"], Destination> = {
    existing: { to: "existing", accountId: knownAccount.value ?? "" },
    new: { to: "new", ...newAccount.entered },
    crypto: {
      to: "crypto",
      token: token.value ?? "",
      network: network.value ?? "",
      address: address.value,
    },
  };
  return {
    to,
    chooseMethod,
    methods,
    amount: { ...amount.props, error: amount.props.error || errorText(refusal) },
    knownAccount,
    newAccount,
    cryptoWallet: {
      token,
      network,
      address,
      tokens,
      networks,
      // Networks belong to a token, so the network chosen for the previous token is cleared.
      chooseToken: (name: string) => {
        token.props.onChange(name);
        network.clear();
      },
    },
    checks: [createCheck(amount, !enteredAmount && "ValidWithdrawAmountError"), ...checks[to]],
    // The first check stops a missing or zero amount, so the fallback of 0 isn't meant to be sent.
    buildRequestFields: () => buildWithdrawalFields(enteredAmount ?? 0, wallet, destinations[to], form),
  };
};

export type Withdrawal = ReturnType<typeof useWithdrawal>;
