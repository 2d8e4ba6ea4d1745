import type { ComponentProps } from "react";
import { Button } from "~/controls/Button";
import { showDialog } from "~/controls/dialogs/dialogs";
import { useSending } from "~/controls/useSending";
import { hasOrphanedMoneyRequest } from "~/controls/useSiteMutation";
import { useNavigationState } from "~/core/navigationState";
import { t } from "~/core/texts/texts";
import { logout } from "./logout";

/** Ends the session, or says that it couldn't, and where to look for money that was on its way. Callers paint it. */
export function LogoutButton({ children, ...rest }: Omit<ComponentProps<typeof Button>, "busy" | "onClick">) {
  const [busy, send] = useSending();
  const leave = () =>
    send(async () => {
      const out = await logout();
      // If the site has gone, a notice tells that already.
      if (!out && !useNavigationState.getState().goneNotice)
        void showDialog({ kind: "warning", message: "Unable to Logout..." });
      if (out && (await hasOrphanedMoneyRequest()))
        void showDialog({ kind: "message", title: "Alert", message: "moneyCutShort" });
    });
  return (
    <Button {...rest} busy={busy} onClick={leave}>
      {children ?? t("Logout")}
    </Button>
  );
}
