import { useEffect, useState } from "react";
import { useLayer } from "~/controls/layers";
import { leaveClient, onBackKey } from "~/platform/backKey";
import { checkConnection } from "~/platform/connectivity";
import { ConnectionError } from "./ConnectionError";
import styles from "./ConnectionNotice.module.css";
import { FullScreenOverlay } from "./FullScreenOverlay";
import { goBack } from "./goBack";

const ignoreEscape = () => {};

/** Covers the page while the client is offline. The page stays mounted, so the player can continue afterwards. */
export function ConnectionNotice() {
  const [busy, setBusy] = useState(false);
  const retry = async () => {
    setBusy(true);
    await checkConnection();
    setBusy(false);
  };

  // Escape does nothing, and Back only leaves the client. Otherwise, these keys would close menus and dialogs that the
  // notice covers.
  useLayer(true, ignoreEscape);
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
