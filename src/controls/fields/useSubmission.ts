import { type RefObject, useEffect, useState } from "react";
import type { ValidationError } from "~/core/fieldRules";
import { useSingleTask } from "../useSingleTask";

export type CheckedField = {
  validate: () => Promise<ValidationError | undefined>;
  inputRef: RefObject<HTMLElement | null>;
};

/**
 * Sends a form if all its fields are valid; otherwise focuses the first invalid one. Pass `sending` from
 * `useSiteMutation` if the form can be closed and opened again while its request is pending.
 */
export const useSubmission = (sending?: ReturnType<typeof useSingleTask>) => {
  const ownSending = useSingleTask();
  const [busy, send] = sending ?? ownSending;
  const [invalid, setInvalid] = useState<{ field: CheckedField }>();

  // Waits until the form is no longer busy, because a busy form can't take the focus.
  useEffect(() => {
    const input = busy ? undefined : invalid?.field.inputRef.current;
    // A field that already has the focus is focused again, so that screen readers announce its error.
    input?.blur();
    input?.focus();
  }, [busy, invalid]);

  const submit = <F extends CheckedField>(
    fields: readonly F[],
    work: () => Promise<unknown>,
    onInvalid?: (field: F, error: ValidationError | undefined) => void,
  ) =>
    send(async () => {
      setInvalid(undefined);
      const errors = await Promise.all(fields.map((field) => field.validate()));
      const index = errors.findIndex((error) => error);
      const field = fields[index];
      if (!field) return work();
      setInvalid({ field });
      onInvalid?.(field, errors[index]);
    });

  return [busy, submit] as const;
};
