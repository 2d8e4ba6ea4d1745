import { useDraftState, useField, useTextField } from "~/controls/fields/useField";
import type { AvailabilityCheck } from "~/core/availability";
import { accountHolderError, accountNumberError, bankError, onlyDigits } from "~/core/fieldRules";
import type { AccountChoices, AccountKind } from "~/core/records/accountProvider";
import type { PatternDescription } from "~/core/records/patternDescription";

export type HolderRule = { holderPattern?: string; holderPatternDescription?: PatternDescription };

/** Field for the account holder. Keeps every character, because banks reject incomplete names. */
export const useAccountHolder = (
  { holderPattern, holderPatternDescription }: HolderRule,
  initialName = "",
  draftKey?: string,
) =>
  useField<string>(initialName, {
    draftKey,
    // Ignores surrounding spaces, because phone keyboards add a space after each word.
    rule: (text) => accountHolderError(text.trim(), holderPattern, holderPatternDescription),
  });

/**
 * Fields for a new account that will receive money. `availability` checks whether the account number is already in use.
 * `draftKey` is the key prefix of the drafts.
 */
export const useReceivingAccount = (
  { banks, wallets }: AccountChoices,
  availability?: (kind: AccountKind) => AvailabilityCheck,
  draftKey?: string,
) => {
  const fieldKey = (name: string) => draftKey && `${draftKey} ${name}`;
  const offered = { bank: banks, wallet: wallets };
  const kinds = (["bank", "wallet"] as const).filter((kind) => offered[kind]?.length);
  const [chosenKind, setChosenKind] = useDraftState<AccountKind | undefined>(undefined, fieldKey("kind"));
  const kind = kinds.find((offer) => offer === chosenKind) ?? kinds[0] ?? "bank";
  const providers = offered[kind] ?? [];

  const provider = useField<string | undefined, HTMLButtonElement>(undefined, {
    rule: bankError,
    offered: providers.map(({ name }) => name),
    draftKey: fieldKey("provider"),
  });
  const code = providers.find(({ name }) => name === provider.value)?.code;
  const number = useTextField({
    rule: (text) => accountNumberError(text, code),
    sanitize: onlyDigits,
    availability: availability?.(kind),
    draftKey: fieldKey("number"),
  });
  const chooseKind = (picked: AccountKind) => {
    setChosenKind(picked);
    provider.clear();
  };
  const entered = { kind, provider: provider.value ?? "", number: number.value };
  return { kinds, kind, chooseKind, providers, provider, number, entered };
};

export type ReceivingAccountForm = ReturnType<typeof useReceivingAccount>;
