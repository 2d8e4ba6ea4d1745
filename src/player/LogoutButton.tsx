import type { ComponentProps } from "react";
import { Button } from "~/controls/Button";
import { showDialog } from "~/controls/dialogs/dialogs";
import { useSending } from "~/controls/useSending";
import { t } from "~/core/texts/texts";
import { logout } from "./logout";

/** Ends the session, or says that it couldn't. Callers paint it. */
export function LogoutButton({ children, ...rest }: Omit<ComponentProps<typeof Button>, "busy" | "onClick">) {
  const [busy, send] = useSending();
  const leave = () =>
    send(async () => {
      if (!(await logout())) showDialog({ kind: "warning", message: "Unable to Logout..." });
    });
  return (
    <Button {...rest} busy={busy} onClick={leave}>
      {children ?? t("Logout")}
    </Button>
  );
}
