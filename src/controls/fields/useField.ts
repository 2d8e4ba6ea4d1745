import { useQuery, useQueryClient } from "@tanstack/react-query";
import { type RefObject, useRef, useState } from "react";
import { type AvailabilityCheck, availabilityQuery } from "~/core/availability";
import { errorText, type ValidationError } from "~/core/fieldRules";
import { waitAtMost } from "~/core/waitAtMost";
import { setDraft, useDrafts } from "./drafts";

/** Like `useState`. With a `draftKey`, the value is kept after the form has closed, until the session ends. */
export const useDraftState = <T>(start: T, draftKey = ""): [value: T, setValue: (value: T) => void] => {
  const localState = useState(start);
  const draft = useDrafts((drafts) => drafts[draftKey]) as T | undefined;
  return draftKey ? [draft ?? start, (value) => setDraft(draftKey, value)] : localState;
};

type Options<T> = {
  rule: (value: T) => ValidationError | undefined;
  /** Cleans up the typed value, for example by removing spaces. */
  sanitize?: (typed: T) => T;
  /** Availability check by the back office, for values that pass `rule`. */
  availability?: AvailabilityCheck;
  /** Whether the client can be sure that a value is valid. Otherwise, no green mark is shown. */
  isSurelyValid?: (value: T) => boolean;
  /** The options that are available now. A stored value that is no longer among them is ignored. */
  offered?: readonly T[];
  /** Selects the only offered option automatically, unless the player's previous choice is no longer offered. */
  preselectSingle?: boolean;
  /** Keeps the value under this key after the form has closed. */
  draftKey?: string;
};

/** Value and error of a form field. The error is hidden until the player has changed the field or sent the form. */
export const useField = <T, E extends HTMLElement = HTMLInputElement>(
  start: T,
  { rule, sanitize, availability, isSurelyValid, offered, preselectSingle, draftKey }: Options<T>,
) => {
  const [stored, setValue] = useDraftState(start, draftKey);
  const isOffered = !offered || offered.includes(stored);
  const [singleOption] = preselectSingle && stored === start && offered?.length === 1 ? offered : [];
  const value = isOffered ? stored : (singleOption ?? start);
  const [touched, setTouched] = useState(isOffered && stored !== start);
  const inputRef: RefObject<E | null> = useRef<E>(null);
  const client = useQueryClient();

  const ruleError = rule(value);
  const valueToCheck = availability && !ruleError && typeof value === "string" ? value : "";
  const checkQuery = availabilityQuery(valueToCheck ? availability : undefined, valueToCheck);
  const { data: availabilityResult } = useQuery(checkQuery);
  const error = ruleError ?? availabilityResult?.refusal;

  const onChange = (typed: T) => {
    setValue(sanitize ? sanitize(typed) : typed);
    setTouched(true);
  };

  const clear = () => {
    setValue(start);
    setTouched(false);
  };

  /**
   * Waits a few seconds for a pending availability check. If the request fails or times out, the value counts as valid.
   */
  const validate = async (): Promise<ValidationError | undefined> => {
    setTouched(true);
    if (error || !valueToCheck) return error;
    return (await waitAtMost(5_000, client.fetchQuery(checkQuery)).catch(() => undefined))?.refusal;
  };

  const isValid = value !== "" && (availabilityResult || !valueToCheck) && (isSurelyValid?.(value) ?? true);
  const mark: "valid" | "invalid" | undefined = error ? "invalid" : isValid ? "valid" : undefined;
  return {
    value,
    clear,
    validate,
    inputRef,
    props: {
      value,
      onChange,
      error: touched && errorText(error),
      mark: touched ? mark : undefined,
      inputRef,
    },
  };
};

export const useTextField = (options: Options<string>) => useField<string>("", options);
