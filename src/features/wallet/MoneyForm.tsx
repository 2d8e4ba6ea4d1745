import type { ComponentProps, KeyboardEvent } from "react";
import { isEnter } from "~/controls/fields/useComposition";
import { LoadingWords } from "~/controls/LoadingIndicator";
import { UnderWay } from "./UnderWay";

/** "Done" on the keyboard would send the money: only the button does. */
const putKeyboardAway = (event: KeyboardEvent) => {
  if (!isEnter(event) || !(event.target instanceof HTMLInputElement)) return;
  event.preventDefault();
  event.target.blur();
};

/** Takes money in or out, or the account that it goes to. While `held` it is dimmed and takes no taps. */
export const MoneyForm = ({ held, children, ...form }: ComponentProps<"form"> & { held: boolean }) => (
  <>
    <LoadingWords busy={held} />
    {held && <UnderWay />}
    <form {...form} onKeyDown={putKeyboardAway} noValidate inert={held}>
      {children}
    </form>
  </>
);
