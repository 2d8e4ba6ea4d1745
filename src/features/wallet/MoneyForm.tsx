import type { ComponentProps } from "react";
import { LoadingWords } from "~/controls/LoadingIndicator";
import { putKeyboardAway } from "~/money/putKeyboardAway";
import { UnderWay } from "./UnderWay";

/** The form of a deposit, a withdrawal or an account. While `held` it is dimmed and takes no taps. */
export const MoneyForm = ({ held, children, ...form }: ComponentProps<"form"> & { held: boolean }) => (
  <>
    <LoadingWords busy={held} />
    {held && <UnderWay />}
    <form {...form} onKeyDown={putKeyboardAway} noValidate inert={held}>
      {children}
    </form>
  </>
);
