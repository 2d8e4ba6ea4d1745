import { type ChangeEvent, type CompositionEvent, type KeyboardEvent, useState } from "react";
import { flushSync } from "react-dom";
import { charactersAfterCaret, setCaret } from "./setInputText";

export const isComposing = ({ nativeEvent }: ChangeEvent) => !!(nativeEvent as InputEvent).isComposing;

/** Browsers use the key code 229 for an Enter key that only ends a composition. */
export const isEnter = ({ key, keyCode }: KeyboardEvent) => key === "Enter" && keyCode !== 229;

/**
 * Shows the formatted value of a field only after a composition has ended. During a composition, the keyboard edits a
 * word in the field. If the client changed the text, the keyboard would insert the word twice. Vietnamese, Chinese and
 * many Android keyboards work like this.
 */
export const useComposition = (value: string) => {
  const [composed, setComposed] = useState<{ text: string; value?: string }>();
  // If the form itself changes the value, for example by clearing the field, the new value is shown immediately.
  if (composed && composed.value !== value)
    setComposed(composed.value === undefined ? { ...composed, value } : undefined);

  const update = (event: ChangeEvent<HTMLInputElement>) =>
    setComposed(isComposing(event) ? { text: event.currentTarget.value } : undefined);

  const end = ({ currentTarget: input }: CompositionEvent<HTMLInputElement>) =>
    // Waits, because browsers move the caret only after this event. Safari also inserts the text only then. The next
    // composition may have started in the meantime.
    setTimeout(() => {
      const { value: typed } = input;
      const afterCaret = charactersAfterCaret(input);
      flushSync(() => setComposed((current) => (current === composed ? undefined : current)));
      if (input.value !== typed && input === document.activeElement) setCaret(input, afterCaret);
    });

  return { shown: composed?.text ?? value, update, end };
};
