import { type ChangeEvent, type CompositionEvent, type KeyboardEvent, useState } from "react";
import { flushSync } from "react-dom";
import { charactersBehindCaret, placeCaret } from "./setInputText";

export const isComposing = ({ nativeEvent }: ChangeEvent) => !!(nativeEvent as InputEvent).isComposing;

/** Browsers give the number 229 to keys that only end a composition. */
export const isEnter = ({ key, keyCode }: KeyboardEvent) => key === "Enter" && keyCode !== 229;

/**
 * Vietnamese and Chinese keyboards, and many of Android's, go on working on a word that stands in the field already. If
 * the client changed it meanwhile, they would write it a second time. So what the form makes of it shows when they are
 * done.
 */
export const useComposition = (value: string) => {
  const [composed, setComposed] = useState<{ text: string; value?: string }>();
  // A value that comes from elsewhere shows at once.
  if (composed && composed.value !== value)
    setComposed(composed.value === undefined ? { ...composed, value } : undefined);

  const follow = (event: ChangeEvent<HTMLInputElement>) =>
    setComposed(isComposing(event) ? { text: event.currentTarget.value } : undefined);

  const end = ({ currentTarget: input }: CompositionEvent<HTMLInputElement>) =>
    // This waits, for browsers still place the caret, and Safari even the word. By then the next word may have begun.
    setTimeout(() => {
      const { value: typed } = input;
      const behind = charactersBehindCaret(input);
      flushSync(() => setComposed((now) => (now === composed ? undefined : now)));
      if (input.value !== typed && input === document.activeElement) placeCaret(input, behind);
    });

  return { shown: composed?.text ?? value, follow, end };
};
