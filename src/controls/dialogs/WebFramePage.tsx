import { Dialog } from "@base-ui/react/dialog";
import { useEffect, useState } from "react";
import { MdClose, MdOpenInNew } from "react-icons/md";
import { t } from "~/core/texts/texts";
import { clearFrameHistory } from "~/platform/backKey";
import { IconButton } from "../IconButton";
import { LoadingIndicator } from "../LoadingIndicator";
import { HtmlFrame } from "../outside/HtmlFrame";
import { openExternal } from "../outside/openExternal";
import type { WebPage } from "./dialogs";
import styles from "./WebFramePage.module.css";

const rights = "allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox";

/** With scripts and the client's own origin together a page could lift its sandbox. */
const sandbox = ({ origin }: URL) => (origin === location.origin ? rights : `${rights} allow-same-origin`);

export function WebFramePage({ address, html, name, fullscreen = true }: WebPage) {
  const [loaded, setLoaded] = useState(false);
  // The frame would read "http:/page" as a page of the client's own server.
  const place = address && new URL(address);
  // Runs when the frame is gone from the page.
  useEffect(() => () => void clearFrameHistory(), []);
  return (
    <div className={styles.page}>
      <header className={styles.bar}>
        <Dialog.Title className={styles.name}>{name}</Dialog.Title>
        {address && (
          <IconButton
            icon={MdOpenInNew}
            label={t("Open in a new tab")}
            onClick={() => void openExternal(address)}
          />
        )}
        <Dialog.Close render={<IconButton icon={MdClose} label={t("Close")} />} />
      </header>
      <div className={styles.content}>
        {place ? (
          <>
            {!loaded && <LoadingIndicator />}
            <iframe
              className={loaded ? styles.loaded : ""}
              title={name}
              src={place.href}
              sandbox={sandbox(place)}
              allow={fullscreen ? "fullscreen" : ""}
              onLoad={() => setLoaded(true)}
            />
          </>
        ) : (
          <HtmlFrame html={html ?? ""} title={name} />
        )}
      </div>
    </div>
  );
}
