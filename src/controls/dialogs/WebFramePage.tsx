import { Dialog } from "@base-ui/react/dialog";
import { useEffect, useId, useRef, useState } from "react";
import { MdClose, MdOpenInNew } from "react-icons/md";
import { t } from "~/core/texts/texts";
import { clearFrameHistory } from "~/platform/backKey";
import { isAndroidApp } from "~/platform/device";
import { postForm } from "~/platform/links";
import { IconButton } from "../IconButton";
import { LoadingIndicator } from "../LoadingIndicator";
import { HtmlFrame } from "../outside/HtmlFrame";
import { openExternal } from "../outside/openExternal";
import type { WebPage } from "./dialogs";
import styles from "./WebFramePage.module.css";

/**
 * Permissions of the iframe. Pages from the client's own server get no origin, because with the client's origin they
 * could spend the player's money. The same applies to windows that these pages open. HTML documents without a URL are
 * payments or games, which may show browser dialogs.
 */
const sandboxPermissions = (isOwn: boolean, { url, game }: Partial<WebPage>) =>
  [
    "allow-scripts allow-forms allow-popups",
    // Games and external pages may not download files. They could download an Android package without a tap, and the
    // player would think that the package comes from the site.
    !game && (isOwn || !url) && "allow-downloads",
    !isOwn && "allow-popups-to-escape-sandbox",
    url && !isOwn && "allow-same-origin allow-storage-access-by-user-activation",
    (game || !url) && "allow-modals",
    game && "allow-pointer-lock allow-orientation-lock",
  ]
    .filter(Boolean)
    .join(" ");

/** URL of the iframe's current page. Empty for other origins, because browsers don't reveal their URL. */
const frameUrl = (frame: HTMLIFrameElement) => {
  try {
    return frame.contentWindow?.location.href ?? "";
  } catch {
    return "";
  }
};

/** Until this timestamp, browsers may still report a tap that `consumeTap` has already counted. */
let tapUsedUntil = 0;

/**
 * Whether the player has just tapped, also inside an iframe. Each tap counts once, because a page may send links
 * repeatedly.
 */
const consumeTap = () => {
  if (Date.now() < tapUsedUntil) return false;
  try {
    // Throws without a recent tap. A text field has no picker, so nothing is shown.
    document.createElement("input").showPicker();
  } catch {
    return false;
  }
  // Older browsers don't use up the tap, so it remains valid for up to five seconds.
  if (navigator.userActivation.isActive) tapUsedUntil = Date.now() + 5_000;
  return true;
};

type Props = WebPage & {
  /** Closes the page without a confirmation. */
  leave: () => void;
};

export function WebFramePage(page: Props) {
  const { url, fields, html, name, game, fullscreen, isExitPage, openInNewTab, onRedirectedBack, leave } =
    page;
  const [loaded, setLoaded] = useState(false);
  const [openedAt] = useState(Date.now);
  // Adds missing slashes. With the URL "https:/host/page", the iframe would load a page from the client's own server.
  const parsedUrl = url ? new URL(url) : undefined;
  // Only the client's own origin counts, because pages from other domains of the site can't access the client.
  const isOwn = page.isOwn ?? parsedUrl?.origin === location.origin;
  const iframeProps = {
    title: name,
    sandbox: sandboxPermissions(isOwn, { url, game }),
    // Games and payments redirect to other servers before they start, so these permissions are for all origins.
    allow: ["clipboard-write *", game && "autoplay *; screen-wake-lock *", fullscreen && "fullscreen *"]
      .filter(Boolean)
      .join("; "),
  };
  const frameName = `frame${useId()}`;
  const posted = useRef(false);
  useEffect(() => {
    if (!url || !fields || posted.current) return;
    posted.current = true;
    postForm(window, url, fields, frameName);
  }, [url, fields, frameName]);
  // Runs after the iframe has been removed from the page.
  useEffect(() => () => void clearFrameHistory(), []);
  useEffect(() => {
    const handleMessage = ({ data }: MessageEvent) => {
      // Opens an external link that the player has tapped in an HTML document. `HtmlFrame` sends the link.
      if (isAndroidApp && typeof data?.link === "string" && consumeTap()) void openExternal(data.link);
      // The page has led back to the site, so the iframe contains a second client. Its index.html sends this message.
      if (data !== "client in a frame") return;
      leave();
      // A page that is still loading after a minute counts as loaded, because the player has probably seen it.
      if (!loaded && Date.now() - openedAt < 60_000) onRedirectedBack?.();
    };
    addEventListener("message", handleMessage);
    return () => removeEventListener("message", handleMessage);
  }, [leave, loaded, openedAt, onRedirectedBack]);
  return (
    <div className={styles.page}>
      <header className={styles.bar}>
        <Dialog.Title className={styles.name}>{name}</Dialog.Title>
        {url && !isOwn && (
          <IconButton
            icon={MdOpenInNew}
            label={t("Open in a new tab")}
            // Closes this page, because it continues in the new tab.
            onClick={() => void (openInNewTab?.() ?? openExternal(url)).then((opened) => opened && leave())}
          />
        )}
        <Dialog.Close render={<IconButton icon={MdClose} label={t("Close")} />} />
      </header>
      <div className={styles.content}>
        {parsedUrl ? (
          <>
            {!loaded && <LoadingIndicator />}
            <iframe
              {...iframeProps}
              name={fields && frameName}
              className={loaded ? styles.loaded : ""}
              src={fields ? undefined : parsedUrl.href}
              onLoad={({ currentTarget }) => {
                const currentUrl = frameUrl(currentTarget);
                // The iframe is still empty, because the fields haven't been posted yet.
                if (currentUrl === "about:blank") return;
                if (loaded && isExitPage?.(currentUrl)) leave();
                setLoaded(true);
              }}
            />
          </>
        ) : (
          <HtmlFrame {...iframeProps} html={html ?? ""} onLoad={() => setLoaded(true)} />
        )}
      </div>
    </div>
  );
}
