import { useDraftState, useField, useTextField } from "~/controls/fields/useField";
import type { Availability } from "~/core/availability";
import { accountHolderFault, accountNumberFault, bankFault, onlyDigits } from "~/core/fieldRules";
import type { AccountChoices, AccountKind } from "~/core/records/accountProvider";
import type { FieldRequirement } from "~/core/records/fieldRequirement";

export type HolderRule = { holderPattern?: string; holderRequirement?: FieldRequirement };

/** Whose account it is. Nothing is left out of a name: a bank refuses one that lacks letters. */
export const useAccountHolder = (
  { holderPattern, holderRequirement }: HolderRule,
  known = "",
  draftKey?: string,
) =>
  useField<string>(known, {
    draftKey,
    // Keyboards put a blank behind each word.
    rule: (text) => accountHolderFault(text.trim(), holderPattern, holderRequirement),
  });

/**
 * An account that money is to go to, new to the site. `availability` asks whether somebody has its number already; `draftKey` as
 * for a field.
 */
export const useReceivingAccount = (
  { banks, wallets }: AccountChoices,
  availability?: (kind: AccountKind) => Availability,
  draftKey?: string,
) => {
  const part = (name: string) => draftKey && `${draftKey} ${name}`;
  const offered = { bank: banks, wallet: wallets };
  const kinds = (["bank", "wallet"] as const).filter((kind) => offered[kind]?.length);
  const [chosen, setChosen] = useDraftState<AccountKind | undefined>(undefined, part("kind"));
  const kind = kinds.find((offer) => offer === chosen) ?? kinds[0] ?? "bank";
  const providers = offered[kind] ?? [];

  const provider = useField<string | undefined, HTMLButtonElement>(undefined, {
    rule: bankFault,
    offered: providers.map(({ name }) => name),
    draftKey: part("provider"),
  });
  const code = providers.find(({ name }) => name === provider.value)?.code;
  const number = useTextField({
    rule: (text) => accountNumberFault(text, code),
    tidy: onlyDigits,
    availability: availability?.(kind),
    draftKey: part("number"),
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
