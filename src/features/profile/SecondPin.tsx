import { Switch } from "@base-ui/react/switch";
import { useState } from "react";
import { agreed } from "~/controls/dialogs/agreed";
import { openPopup } from "~/controls/dialogs/openPopup";
import { useSending } from "~/controls/useSending";
import { answerTo } from "~/core/api/answerTo";
import { requestPostJson } from "~/core/api/client";
import { changeProfile, reloadProfile, useProfile } from "~/core/profile";
import { t } from "~/core/texts/texts";
import { NewPinDialog } from "./NewPinDialog";
import styles from "./SecondPin.module.css";

const setPin = () => void openPopup((close) => <NewPinDialog onDone={close} />);

/** Whether a PIN is asked for after the password. A tap beside the switch sets a new one. */
export function SecondPin() {
  // Until it is known, no switch says "off".
  const { data: profile } = useProfile();
  const [wanted, setWanted] = useState<boolean>();
  const [busy, send] = useSending();

  const toggle = (on: boolean) =>
    send(async () => {
      setWanted(on);
      const answer = await answerTo(requestPostJson("ajaxUpdate2ndPinFlag", { is_use_second_pin: on }));
      if (answer?.accepted) changeProfile({ secondPin: on });
      // Without an answer the site itself tells how the switch stands.
      const now = answer?.outcome === "unknown" ? await reloadProfile().catch(() => {}) : undefined;
      setWanted(undefined);
      if (now?.secondPin === on) return;
      agreed(answer);
    });

  const on = wanted ?? profile?.secondPin ?? false;
  return (
    <div className={styles.row}>
      <button type="button" className={styles.name} onClick={setPin}>
        {t("SecondPin")}
      </button>
      {profile && (
        <>
          <span className={styles.state} aria-hidden="true">
            {t("Off")}
          </span>
          <Switch.Root
            className={styles.switch}
            aria-label={t("SecondPin")}
            checked={on}
            disabled={busy}
            onCheckedChange={toggle}
          >
            <Switch.Thumb className={styles.thumb} />
          </Switch.Root>
          <span className={styles.state} aria-hidden="true">
            {t("On")}
          </span>
        </>
      )}
      {on && (
        <button type="button" className={styles.reset} onClick={setPin}>
          {t("ResetPin")}
        </button>
      )}
    </div>
  );
}
