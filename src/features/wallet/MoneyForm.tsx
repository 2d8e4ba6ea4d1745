import type { ComponentProps } from "react";
import { LoadingWords } from "~/controls/LoadingIndicator";
import { putKeyboardAway } from "~/money/putKeyboardAway";
import { UnderWay } from "./UnderWay";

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
