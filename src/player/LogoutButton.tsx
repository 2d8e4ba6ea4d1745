import type { ComponentProps } from "react";
import { Button } from "~/controls/Button";
import { showDialog } from "~/controls/dialogs/dialogs";
import { useSingleTask } from "~/controls/useSingleTask";
import { hasOrphanedMoneyRequest } from "~/controls/useSiteMutation";
import { useNavigationState } from "~/core/navigationState";
import { t } from "~/core/texts/texts";
import { logout } from "./logout";

/** Logs the player out, or shows an error. Also warns if a money request was still pending. Callers set the style. */
export function LogoutButton({ children, ...rest }: Omit<ComponentProps<typeof Button>, "busy" | "onClick">) {
  const [busy, send] = useSingleTask();
  const handleLogout = () =>
    send(async () => {
      const isLoggedOut = await logout();
      // If the site no longer exists, another notice already says so.
      if (!isLoggedOut && !useNavigationState.getState().goneNotice)
        void showDialog({ kind: "warning", message: "Unable to Logout..." });
      if (isLoggedOut && (await hasOrphanedMoneyRequest()))
        void showDialog({ kind: "message", title: "Alert", message: "moneyCutShort" });
    });
  return (
    <Button {...rest} busy={busy} onClick={handleLogout}>
      {children ?? t("Logout")}
    </Button>
  );
}
