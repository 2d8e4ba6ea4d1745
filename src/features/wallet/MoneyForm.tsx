import type { ComponentProps } from "react";
import { LoadingAnnouncement } from "~/controls/LoadingIndicator";
import { closeKeyboardOnEnter } from "~/money/closeKeyboardOnEnter";
import { LoadingOverlay } from "./LoadingOverlay";

/** Form for a deposit, a withdrawal or a new account. While `blocked`, it is dimmed and can't be used. */
export const MoneyForm = ({ blocked, children, ...form }: ComponentProps<"form"> & { blocked: boolean }) => (
  <>
    <LoadingAnnouncement busy={blocked} />
    {blocked && <LoadingOverlay />}
    <form {...form} onKeyDown={closeKeyboardOnEnter} noValidate inert={blocked}>
      {children}
    </form>
  </>
);
