import { Dialog } from "@base-ui/react/dialog";
import { useEffect, useId, useRef, useState } from "react";
import { MdClose, MdOpenInNew } from "react-icons/md";
import { t } from "~/core/texts/texts";
import { clearFrameHistory } from "~/platform/backKey";
import { isAndroidApp } from "~/platform/device";
import { post } from "~/platform/links";
import { IconButton } from "../IconButton";
import { LoadingIndicator } from "../LoadingIndicator";
import { HtmlFrame } from "../outside/HtmlFrame";
import { openExternal } from "../outside/openExternal";
import type { WebPage } from "./dialogs";
import styles from "./WebFramePage.module.css";

/**
 * What the frame lets a page do. A page of the client's own server gets no origin there, nor in windows that it opens:
 * with the client's it could empty the player's purse. Documents that came whole are payments or games, which may ask
 * the player something.
 */
const sandbox = (isOwn: boolean, { address, game }: Partial<WebPage>) =>
  [
    "allow-scripts allow-forms allow-popups",
    // A foreign page could bring a package to the phone without a tap, under the site's address.
    !game && (isOwn || !address) && "allow-downloads",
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

/** Until then the last tap counts for nothing more, in milliseconds. */
let tapUsed = 0;

/** Whether the player has tapped something, also within a frame. It uses the tap up: a page may ask again and again. */
const spendTap = () => {
  if (Date.now() < tapUsed) return false;
  try {
    // Without a tap this fails. A field for text has nothing to show.
    document.createElement("input").showPicker();
  } catch {
    return false;
  }
  // In older browsers the tap still counts, for five seconds.
  if (navigator.userActivation.isActive) tapUsed = Date.now() + 5_000;
  return true;
};

type Props = WebPage & {
  /** Closes it without a question. */
  leave: () => void;
};

export function WebFramePage(page: Props) {
  const { address, fields, html, name, game, fullscreen, isExitPage, openInNewTab, onRedirectedBack, leave } =
    page;
  const [loaded, setLoaded] = useState(false);
  const [openedAt] = useState(Date.now);
  // The frame would read "http:/page" as a page of the client's own server.
  const place = address ? new URL(address) : undefined;
  // Another name of the site is another origin: from there no page reaches the client.
  const isOwn = page.isOwn ?? place?.origin === location.origin;
  const rights = {
    title: name,
    sandbox: sandbox(isOwn, { address, game }),
    // Games and payments lead on to other servers before they start.
    allow: ["clipboard-write *", game && "autoplay *; screen-wake-lock *", fullscreen && "fullscreen *"]
      .filter(Boolean)
      .join("; "),
  };
  const frame = `frame${useId()}`;
  const posted = useRef(false);
  useEffect(() => {
    if (!address || !fields || posted.current) return;
    posted.current = true;
    post(window, address, fields, frame);
  }, [address, fields, frame]);
  // Runs when the frame is gone from the page.
  useEffect(() => () => void clearFrameHistory(), []);
  useEffect(() => {
    const hear = ({ data }: MessageEvent) => {
      // A link that leads out of a document: see HtmlFrame.
      if (isAndroidApp && typeof data?.link === "string" && spendTap()) void openExternal(data.link);
      // The page's way back to the site has opened a second client in the frame, which says so: see index.html.
      if (data !== "client in a frame") return;
      leave();
      // Some pages never finish loading. A player who comes back after a minute has seen the page all the same.
      if (!loaded && Date.now() - openedAt < 60_000) onRedirectedBack?.();
    };
    addEventListener("message", hear);
    return () => removeEventListener("message", hear);
  }, [leave, loaded, openedAt, onRedirectedBack]);
  return (
    <div className={styles.page}>
      <header className={styles.bar}>
        <Dialog.Title className={styles.name}>{name}</Dialog.Title>
        {address && !isOwn && (
          <IconButton
            icon={MdOpenInNew}
            label={t("Open in a new tab")}
            // The page goes on in the new tab.
            onClick={() =>
              void (openInNewTab?.() ?? openExternal(address)).then((opened) => opened && leave())
            }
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
              name={fields && frame}
              className={loaded ? styles.loaded : ""}
              src={fields ? undefined : place.href}
              onLoad={({ currentTarget }) => {
                const at = placeIn(currentTarget);
                // This is the empty frame: the fields haven't been posted yet.
                if (at === "about:blank") return;
                if (loaded && isExitPage?.(at)) leave();
                setLoaded(true);
              }}
            />
          </>
        ) : (
          <HtmlFrame {...rights} html={html ?? ""} onLoad={() => setLoaded(true)} />
        )}
      </div>
    </div>
  );
}
