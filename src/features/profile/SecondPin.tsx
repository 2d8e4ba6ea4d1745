import { Switch } from "@base-ui/react/switch";
import { openPopup } from "~/controls/dialogs/openPopup";
import { requestPostJson } from "~/core/api/client";
import { resolveOutcome } from "~/core/api/outcome";
import { updateCachedProfile } from "~/core/profile";
import { t } from "~/core/texts/texts";
import { NewPinDialog } from "./NewPinDialog";
import styles from "./SecondPin.module.css";
import { useProfileSwitch } from "./useProfileSwitch";

// A tap outside doesn't close the dialog, because a pending request can't be cancelled.
const openPinDialog = () =>
  void openPopup((close) => <NewPinDialog onDone={close} />, { ignoreOutsideTap: true });

const sendPinSetting = async (on: boolean) => {
  const result = await resolveOutcome(requestPostJson("ajaxUpdate2ndPinFlag", { is_use_second_pin: on }));
  if (result?.accepted) updateCachedProfile({ secondPin: on });
  return result;
};

/** Setting for an additional PIN at login. A tap on the setting's name opens a dialog for a new PIN. */
export function SecondPin() {
  const { on, busy, change } = useProfileSwitch("secondPin", sendPinSetting);
  return (
    <div className={styles.row}>
      <button type="button" className={styles.name} onClick={openPinDialog}>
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
        <button type="button" className={styles.reset} onClick={openPinDialog}>
          {t("ResetPin")}
        </button>
      )}
    </div>
  );
}
