import { useEffect } from "react";
import { FcGoogle } from "react-icons/fc";
import { showToast } from "~/controls/toast";
import { useSending } from "~/controls/useSending";
import { messageOf } from "~/core/api/failures";
import { t } from "~/core/texts/texts";
import { chooseIdentity, prepareIdentity, sendIdentity } from "~/player/socialLogin";
import styles from "./SocialSignIn.module.css";
import type { useEntering } from "./useEntering";

type Props = { remember: boolean; tryToEnter: ReturnType<typeof useEntering>["tryToEnter"] };

export function SocialSignIn({ remember, tryToEnter }: Props) {
  const [choosing, choose] = useSending();
  useEffect(prepareIdentity, []);
  const signIn = () =>
    choose(async () => {
      try {
        const identity = await chooseIdentity();
        if (identity) await tryToEnter({ remember }, () => sendIdentity(identity));
      } catch (error) {
        showToast(messageOf(error) ?? "");
      }
    });
  return (
    <div className={styles.ways}>
      <p className={styles.caption}>{t("Or Continue With")}</p>
      <button type="button" className={styles.way} aria-label="Google" disabled={choosing} onClick={signIn}>
        <FcGoogle aria-hidden="true" />
      </button>
    </div>
  );
}
