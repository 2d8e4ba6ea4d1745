import { useEffect } from "react";
import { FcGoogle } from "react-icons/fc";
import { showToast } from "~/controls/toast";
import { useSingleTask } from "~/controls/useSingleTask";
import { messageOf } from "~/core/api/errors";
import { sessionNumber } from "~/core/session";
import { t } from "~/core/texts/texts";
import { isAndroidApp } from "~/platform/device";
import { chooseIdentity, prepareIdentity, sendIdentity } from "~/player/socialLogin";
import styles from "./SocialSignIn.module.css";
import type { useLoginStep } from "./useLoginStep";

type Props = { remember: boolean; sendLoginStep: ReturnType<typeof useLoginStep>["sendLoginStep"] };

export function SocialSignIn({ remember, sendLoginStep }: Props) {
  const [choosing, choose] = useSingleTask();
  useEffect(prepareIdentity, []);
  const signIn = async () => {
    const session = sessionNumber();
    try {
      const identity = await chooseIdentity();
      // Ignores the account if the session has changed in the meantime, for example because the player has logged in
      // with a password.
      if (identity && sessionNumber() === session)
        await sendLoginStep({ remember }, () => sendIdentity(identity));
    } catch (error) {
      showToast(messageOf(error) ?? "");
    }
  };
  // Only the Android app blocks a second tap, because browsers report a closed sign-in window late or never.
  const startSignIn = () => (isAndroidApp ? choose(signIn) : signIn());
  return (
    <div className={styles.providers}>
      <p className={styles.caption}>{t("Or Continue With")}</p>
      <button
        type="button"
        className={styles.provider}
        aria-label="Google"
        disabled={choosing}
        onClick={startSignIn}
      >
        <FcGoogle aria-hidden="true" />
      </button>
    </div>
  );
}
