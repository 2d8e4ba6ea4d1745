import { useEffect, useState } from "react";
import { useLayer } from "~/controls/layers";
import { leaveClient, onBackKey } from "~/platform/backKey";
import { checkConnection } from "~/platform/connectivity";
import { ConnectionError } from "./ConnectionError";
import styles from "./ConnectionNotice.module.css";
import { FullScreenOverlay } from "./FullScreenOverlay";
import { goBack } from "./goBack";

const nothing = () => {};

/** Lies over the page as long as nothing can be reached; what was under way is still there afterwards. */
export function ConnectionNotice() {
  const [busy, setBusy] = useState(false);
  const retry = async () => {
    setBusy(true);
    await checkConnection();
    setBusy(false);
  };

  // What lies open beneath the notice mustn't close unseen: Escape does nothing, the back key only leaves.
  useLayer(true, nothing);
  useEffect(
    () =>
      onBackKey(() => {
        if (!goBack()) leaveClient();
        return true;
      }),
    [],
  );

  return (
    <FullScreenOverlay className={styles.notice}>
      <ConnectionError busy={busy} onRetry={retry} />
    </FullScreenOverlay>
  );
}
