import { type RefObject, useEffect, useState } from "react";
import type { Fault } from "~/core/fieldRules";
import { useSending } from "../useSending";

export type CheckedField = {
  findFault: () => Promise<Fault | undefined>;
  inputRef: RefObject<HTMLElement | null>;
};

/**
 * Sends a form when all its fields are right; otherwise the first wrong one gets the focus. `sending` comes from
 * `useChange` where a form that is left and opened again must know that it is still being sent.
 */
export const useSubmission = (sending?: ReturnType<typeof useSending>) => {
  const own = useSending();
  const [busy, send] = sending ?? own;
  const [wrong, setWrong] = useState<{ field: CheckedField }>();

  // This waits until the form is no longer busy: a busy one takes no focus.
  useEffect(() => {
    const input = busy ? undefined : wrong?.field.inputRef.current;
    // A field that has the focus already gets it anew: otherwise nobody hears what is wrong with it.
    input?.blur();
    input?.focus();
  }, [busy, wrong]);

  const submit = <F extends CheckedField>(
    fields: readonly F[],
    work: () => Promise<unknown>,
    onWrong?: (field: F, fault: Fault | undefined) => void,
  ) =>
    send(async () => {
      setWrong(undefined);
      const faults = await Promise.all(fields.map((field) => field.findFault()));
      const place = faults.findIndex((fault) => fault);
      const field = fields[place];
      if (!field) return work();
      setWrong({ field });
      onWrong?.(field, faults[place]);
    });

  return [busy, submit] as const;
};
