import { useField, useKeptState, useTextField } from "~/controls/fields/useField";
import type { Availability } from "~/core/availability";
import { accountHolderFault, accountNumberFault, bankFault, onlyDigits } from "~/core/fieldRules";
import type { AccountChoices, AccountKind } from "~/core/records/accountProvider";
import type { FieldRequirement } from "~/core/records/fieldRequirement";

export type HolderRule = { holderPattern?: string; holderRequirement?: FieldRequirement };

/** Whose account it is. Nothing is left out of a name: a bank refuses one that lacks letters. */
export const useAccountHolder = (
  { holderPattern, holderRequirement }: HolderRule,
  known = "",
  keptAs?: string,
) =>
  useField<string>(known, {
    keptAs,
    // Keyboards put a blank behind each word.
    rule: (text) => accountHolderFault(text.trim(), holderPattern, holderRequirement),
  });

/**
 * An account that money is to go to, new to the site. `free` asks whether somebody has its number already; `keptAs` as
 * for a field.
 */
export const useReceivingAccount = (
  { banks, wallets }: AccountChoices,
  free?: (kind: AccountKind) => Availability,
  keptAs?: string,
) => {
  const part = (name: string) => keptAs && `${keptAs} ${name}`;
  const offered = { bank: banks, wallet: wallets };
  const kinds = (["bank", "wallet"] as const).filter((kind) => offered[kind]?.length);
  const [chosen, setChosen] = useKeptState<AccountKind | undefined>(undefined, part("kind"));
  const kind = kinds.find((offer) => offer === chosen) ?? kinds[0] ?? "bank";
  const providers = offered[kind] ?? [];

  const provider = useField<string | undefined, HTMLButtonElement>(undefined, {
    rule: bankFault,
    offered: providers.map(({ name }) => name),
    keptAs: part("provider"),
  });
  const code = providers.find(({ name }) => name === provider.value)?.code;
  const number = useTextField({
    rule: (text) => accountNumberFault(text, code),
    tidy: onlyDigits,
    free: free?.(kind),
    keptAs: part("number"),
  });
  const choose = (picked: AccountKind) => {
    setChosen(picked);
    provider.clear();
  };
  /** As requests name it. */
  const entered = { kind, provider: provider.value ?? "", number: number.value };
  return { kinds, kind, choose, providers, provider, number, entered };
};

export type ReceivingAccountForm = ReturnType<typeof useReceivingAccount>;
