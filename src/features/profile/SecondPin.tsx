import { Switch } from "@base-ui/react/switch";
import { openPopup } from "~/controls/dialogs/openPopup";
import { requestPostJson } from "~/core/api/client";
import { resolveOutcome } from "~/core/api/outcome";
import { changeProfile } from "~/core/profile";
import { t } from "~/core/texts/texts";
import { NewPinDialog } from "./NewPinDialog";
import styles from "./SecondPin.module.css";
import { useProfileSwitch } from "./useProfileSwitch";

// A tap beside the dialog doesn't close it, for what is being sent can't be taken back.
const setPin = () => void openPopup((close) => <NewPinDialog onDone={close} />, { ignoreOutsideTap: true });

const switchPin = async (on: boolean) => {
  const answer = await resolveOutcome(requestPostJson("ajaxUpdate2ndPinFlag", { is_use_second_pin: on }));
  if (answer?.accepted) changeProfile({ secondPin: on });
  return answer;
};

/** Whether a PIN is asked for after the password. A tap beside the switch sets a new one. */
export function SecondPin() {
  const { on, busy, change } = useProfileSwitch("secondPin", switchPin);
  return (
    <div className={styles.row}>
      <button type="button" className={styles.name} onClick={setPin}>
        {t("SecondPin")}
      </button>
      <span className={styles.state} aria-hidden="true">
        {t("Off")}
      </span>
      <Switch.Root
        className={styles.switch}
        aria-label={t("SecondPin")}
        checked={on}
        disabled={busy}
        onCheckedChange={change}
      >
        <Switch.Thumb className={styles.thumb} />
      </Switch.Root>
      <span className={styles.state} aria-hidden="true">
        {t("On")}
      </span>
      {on && (
        <button type="button" className={styles.reset} onClick={setPin}>
          {t("ResetPin")}
        </button>
      )}
    </div>
  );
}
