import { useQuery, useQueryClient } from "@tanstack/react-query";
import { type RefObject, useRef, useState } from "react";
import { type Availability, availabilityQuery } from "~/core/availability";
import { type Fault, faultText } from "~/core/fieldRules";
import { waitAtMost } from "~/core/waitAtMost";
import { setDraft, useDrafts } from "./drafts";

/** Like `useState`. With a name the value outlives its form, until the session ends. */
export const useDraftState = <T>(start: T, draftKey = ""): [value: T, setValue: (value: T) => void] => {
  const own = useState(start);
  const draft = useDrafts((drafts) => drafts[draftKey]) as T | undefined;
  return draftKey ? [draft ?? start, (value) => setDraft(draftKey, value)] : own;
};

type Options<T> = {
  rule: (value: T) => Fault | undefined;
  /** Leaves out what the field doesn't take. */
  tidy?: (typed: T) => T;
  /** Asked of the back office about every text that stands the rule. */
  availability?: Availability;
  /** Whether the client can tell that a value is right. If only the site can, a green mark would promise too much. */
  isSurelyValid?: (value: T) => boolean;
  /** What can be chosen now. A choice that the site has closed since it was made counts as none. */
  offered?: readonly T[];
  /** Whoever has one thing to choose from needn't choose it. If the site has closed what he has chosen, he has to. */
  onlyOne?: boolean;
  /** Under this name the value outlives the form. */
  draftKey?: string;
};

/** One field of a form: its value and what is wrong with it. Nobody is told off for a field not yet touched. */
export const useField = <T, E extends HTMLElement = HTMLInputElement>(
  start: T,
  { rule, tidy, availability, isSurelyValid, offered, onlyOne, draftKey }: Options<T>,
) => {
  const [kept, setValue] = useDraftState(start, draftKey);
  const stands = !offered || offered.includes(kept);
  const [only] = onlyOne && kept === start && offered?.length === 1 ? offered : [];
  const value = stands ? kept : (only ?? start);
  const [touched, setTouched] = useState(stands && kept !== start);
  const inputRef: RefObject<E | null> = useRef<E>(null);
  const client = useQueryClient();

  const wrong = rule(value);
  const asked = availability && !wrong && typeof value === "string" ? value : "";
  const question = availabilityQuery(asked ? availability : undefined, asked);
  const { data: answer } = useQuery(question);
  const fault = wrong ?? answer?.refusal;

  const onChange = (typed: T) => {
    setValue(tidy ? tidy(typed) : typed);
    setTouched(true);
  };

  /** As it was when the form opened. */
  const clear = () => {
    setValue(start);
    setTouched(false);
  };

  /** Waits a little for a question under way. One that gets no answer doesn't hold the player up. */
  const findFault = async (): Promise<Fault | undefined> => {
    setTouched(true);
    if (fault || !asked) return fault;
    return (await waitAtMost(5_000, client.fetchQuery(question)).catch(() => undefined))?.refusal;
  };

  const right = value !== "" && (answer || !asked) && (isSurelyValid?.(value) ?? true);
  const mark: "valid" | "invalid" | undefined = fault ? "invalid" : right ? "valid" : undefined;
  return {
    value,
    clear,
    findFault,
    inputRef,
    /** For a text field or another control. */
    props: {
      value,
      onChange,
      error: touched && faultText(fault),
      mark: touched ? mark : undefined,
      inputRef,
    },
  };
};

export const useTextField = (options: Options<string>) => useField<string>("", options);
