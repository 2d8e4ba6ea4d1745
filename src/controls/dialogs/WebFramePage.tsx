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

/**
 * What the frame lets a page do. One of the client's own server gets no origin, and no ordinary window either, where it
 * would have it: it could empty the player's purse. Documents that came whole are payments or games: these ask him.
 */
const sandbox = (isOwn: boolean, { address, game }: Partial<WebPage>) =>
  [
    "allow-scripts allow-forms allow-popups allow-downloads",
    !isOwn && "allow-popups-to-escape-sandbox",
    address && !isOwn && "allow-same-origin allow-storage-access-by-user-activation",
    (game || !address) && "allow-modals",
    game && "allow-pointer-lock allow-orientation-lock",
  ]
    .filter(Boolean)
    .join(" ");

/** Where the frame has got to, if that is a page of the client's own server: of others a browser tells nothing. */
const placeIn = (frame: HTMLIFrameElement) => {
  try {
    return frame.contentWindow?.location.href ?? "";
  } catch {
    return "";
  }
};

type Props = WebPage & {
  /** Closes it without a question. */
  leave: () => void;
};

export function WebFramePage({ address, html, name, game, fullscreen, endsAt, leave }: Props) {
  const [loaded, setLoaded] = useState(false);
  // The frame would read "http:/page" as a page of the client's own server.
  const place = address ? new URL(address) : undefined;
  // Another name of the site is another origin: from there no page reaches the client.
  const isOwn = place?.origin === location.origin;
  const rights = {
    title: name,
    sandbox: sandbox(isOwn, { address, game }),
    // Games and payments lead on to other servers before they start.
    allow: ["clipboard-write *", game && "autoplay *; screen-wake-lock *", fullscreen && "fullscreen *"]
      .filter(Boolean)
      .join("; "),
  };
  // Runs when the frame is gone from the page.
  useEffect(() => () => void clearFrameHistory(), []);
  useEffect(() => {
    // Its way back to the site has opened a second client in the frame: see index.html.
    const hear = ({ data }: MessageEvent) => data === "client in a frame" && leave();
    addEventListener("message", hear);
    return () => removeEventListener("message", hear);
  }, [leave]);
  return (
    <div className={styles.page}>
      <header className={styles.bar}>
        <Dialog.Title className={styles.name}>{name}</Dialog.Title>
        {address && !isOwn && (
          <IconButton
            icon={MdOpenInNew}
            label={t("Open in a new tab")}
            // It goes on there.
            onClick={() => void openExternal(address).then((opened) => opened && leave())}
          />
        )}
        <Dialog.Close render={<IconButton icon={MdClose} label={t("Close")} />} />
      </header>
      <div className={styles.content}>
        {place ? (
          <>
            {!loaded && <LoadingIndicator />}
            <iframe
              {...rights}
              className={loaded ? styles.loaded : ""}
              src={place.href}
              onLoad={({ currentTarget }) => {
                if (loaded && endsAt?.(placeIn(currentTarget))) leave();
                setLoaded(true);
              }}
            />
          </>
        ) : (
          <HtmlFrame {...rights} html={html ?? ""} />
        )}
      </div>
    </div>
  );
}
