/*
 * Shows a PIN pad in a dialog and sends the entered PIN to the server. A refusal leaves the dialog
 * open with a message on the pad; success reloads the profile, closes the dialog and moves to the
 * page that follows a login. While the request runs, the back key and the cancel button are
 * disabled.
 */
import { Dialog } from "@base-ui/react/dialog";
import { useState } from "react";
import { useBackKey } from "~/controls/layers";
import { showToast } from "~/controls/toast";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { resolveOutcome } from "~/core/api/outcome";
import { runSessionChange } from "~/core/api/requestQueue";
import { goToPageKey } from "~/core/goToPageKey";
import { pageAfterLogin } from "~/core/pageAfterLogin";
import { reloadProfile } from "~/core/profile";
import { localised, t } from "~/core/texts/texts";
import { PinPad } from "~/player/PinPad";
import { sendPin } from "~/player/sendPin";
import styles from "./NewPinDialog.module.css";

/** Lets a logged-in player set the PIN for future logins. */
export function NewPinDialog({ onDone }: { onDone: () => void }) {
  const [busy, send] = useSiteMutation("pin");
  // Disables the back key during the request, because a player who leaves wouldn't learn whether the PIN has been set.
  useBackKey(busy, () => {});
  const [message, setMessage] = useState<string>();

  const submit = (pin: string) =>
    send(async () => {
      // Removes the message of the previous attempt, so that it isn't mistaken for the answer to
      // this one.
      setMessage(undefined);
      const request = runSessionChange(() => sendPin("setup-pin", pin));
      const result = await resolveOutcome(request, { unknownMessage: "pinOutcomeUnknown" });
      // Without a result there is nothing to report here, so the dialog just stays open.
      if (!result) return;
      if (!result.accepted) return setMessage(result.message);
      // The PIN is already set at this point, so a failed reload is ignored instead of looking
      // like a failed change.
      await reloadProfile().catch(() => {});
      // Closes the dialog before navigating, so that it doesn't stay open above the next page.
      onDone();
      showToast(t("Your PIN has been set."));
      goToPageKey(pageAfterLogin());
    });

  return (
    <div className={styles.panel}>
      <Dialog.Title className="visually-hidden">{t("ResetPin")}</Dialog.Title>
      <PinPad mode="setup-pin" busy={busy} message={message && localised(message)} onSubmit={submit}>
        <Dialog.Close className={styles.cancel} disabled={busy}>
          {t("Cancel")}
        </Dialog.Close>
      </PinPad>
    </div>
  );
}
