import type { ComponentProps } from "react";
import { LoadingWords } from "~/controls/LoadingIndicator";
import { closeKeyboardOnEnter } from "~/money/closeKeyboardOnEnter";
import { LoadingOverlay } from "./LoadingOverlay";

/** The form of a deposit, a withdrawal or an account. While `held` it is dimmed and takes no taps. */
export const MoneyForm = ({ held, children, ...form }: ComponentProps<"form"> & { held: boolean }) => (
  <>
    <LoadingWords busy={held} />
    {held && <LoadingOverlay />}
    <form {...form} onKeyDown={closeKeyboardOnEnter} noValidate inert={held}>
      {children}
    </form>
  </>
);
