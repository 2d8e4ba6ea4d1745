/*
 * Wraps the shared button around an asynchronous logout, marks it busy until the result arrives,
 * and opens a warning dialog if that result is falsy.
 */
import { type ComponentProps, useState } from "react";
import { logout } from "~/core/logout";
import { t } from "~/core/texts/texts";
import { Button } from "./Button";
import { showDialog } from "./dialogs";

/** Ends the session, or says that it couldn't. Callers paint it. */
export function LogoutButton({ children, ...rest }: Omit<ComponentProps<typeof Button>, "busy" | "onClick">) {
  const [busy, setBusy] = useState(false);
  const leave = async () => {
    setBusy(true);
    const out = await logout();
    // Runs before the result is checked, so the button is usable again behind the warning.
    setBusy(false);
    if (!out) showDialog({ kind: "warning", message: "Unable to Logout..." });
  };
  return (
    <Button {...rest} busy={busy} onClick={leave}>
      {children ?? t("Logout")}
    </Button>
  );
}
