import { useEffect } from "react";
import { FcGoogle } from "react-icons/fc";
import { showToast } from "~/controls/toast";
import { useSending } from "~/controls/useSending";
import { messageOf } from "~/core/api/failures";
import { sessionNumber } from "~/core/session";
import { t } from "~/core/texts/texts";
import { onAndroid } from "~/platform/device";
import { chooseIdentity, prepareIdentity, sendIdentity } from "~/player/socialLogin";
import styles from "./SocialSignIn.module.css";
import type { useEntering } from "./useEntering";

type Props = { remember: boolean; tryToEnter: ReturnType<typeof useEntering>["tryToEnter"] };

export function SocialSignIn({ remember, tryToEnter }: Props) {
  const [choosing, choose] = useSending();
  useEffect(prepareIdentity, []);
  const signIn = async () => {
    const session = sessionNumber();
    try {
      const identity = await chooseIdentity();
      // In a forgotten tab an account may be chosen after somebody has got in by password.
      if (identity && sessionNumber() === session)
        await tryToEnter({ remember }, () => sendIdentity(identity));
    } catch (error) {
      showToast(messageOf(error) ?? "");
    }
  };
  // Browsers tell late or never that the window was closed: there the button stays free and opens it anew.
  const open = () => (onAndroid ? choose(signIn) : signIn());
  return (
    <div className={styles.ways}>
      <p className={styles.caption}>{t("Or Continue With")}</p>
      <button type="button" className={styles.way} aria-label="Google" disabled={choosing} onClick={open}>
        <FcGoogle aria-hidden="true" />
      </button>
    </div>
  );
}
