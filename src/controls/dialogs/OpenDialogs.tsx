import { Dialog } from "@base-ui/react/dialog";
import { useEffect, useRef, useState } from "react";
import { useNavigationState } from "~/core/navigationState";
import { ErrorBoundary } from "../ErrorBoundary";
import { useLayer } from "../layers";
import { useConnected } from "../useConnected";
import { closeDialog, closeWithoutAsking, type OpenDialog, removeDialog, useDialogs } from "./dialogs";
import { LeaveQuestion } from "./LeaveQuestion";
import { MessageDialog } from "./MessageDialog";
import styles from "./OpenDialogs.module.css";
import { WebFramePage } from "./WebFramePage";

export function OpenDialogs() {
  const dialogs = useDialogs((s) => s.dialogs);
  const hasGoneNotice = useNavigationState((s) => !!s.goneNotice);
  const isBlocked = !useConnected() || hasGoneNotice;
  const [newest, setNewest] = useState(0);
  const next = dialogs.find(({ number }) => number > newest);

  // Mounts new dialogs one at a time. A dialog hides only those elements from screen readers that exist when it opens,
  // so it wouldn't hide a dialog that is mounted at the same time.
  useEffect(() => {
    if (next?.open === false) return removeDialog(next);
    if (!next || isBlocked) return;
    const timer = setTimeout(() => setNewest(next.number));
    return () => clearTimeout(timer);
  }, [next, isBlocked]);

  return dialogs
    .filter(({ number }) => number <= newest)
    .map((dialog) => <Layer key={dialog.number} dialog={dialog} />);
}

function Layer({ dialog }: { dialog: OpenDialog }) {
  const { content, open, ignoreOutsideTap, separate, blurred } = dialog;
  const popup = useRef<HTMLDivElement>(null);
  const close = () => void closeDialog(dialog);
  useLayer(open, close);
  const isPage = content.kind === "web";
  const focusPrevious = () => {
    const { activeElement } = document;
    if (activeElement !== document.body && !popup.current?.contains(activeElement)) return false;
    const previous = dialog.findFocused();
    if (previous?.tabIndex !== -1) return previous ?? true;
    // An element with `tabIndex` -1 is a page. Base UI would focus the first button in it instead.
    previous.focus({ preventScroll: true });
    return false;
  };
  return (
    <Dialog.Root
      open={open}
      disablePointerDismissal={ignoreOutsideTap || separate}
      onOpenChange={(opens) => opens || close()}
      onOpenChangeComplete={(opens) => opens || removeDialog(dialog)}
    >
      <Dialog.Portal>
        <Dialog.Backdrop className={`${styles.backdrop} ${blurred ? styles.blurred : ""}`} />
        <Dialog.Viewport className={isPage ? styles.screen : styles.viewport}>
          <Dialog.Popup
            ref={popup}
            className={isPage ? styles.page : styles.popup}
            role={isPage || content.kind === "popup" ? "dialog" : "alertdialog"}
            // The iframe of an external page gets the focus, because games need keyboard input. A pop-up gets the focus
            // itself, so that screen readers start at its beginning.
            initialFocus={
              isPage
                ? () => popup.current?.querySelector("iframe")
                : content.kind === "popup"
                  ? popup
                  : undefined
            }
            finalFocus={content.kind === "leave" ? webFrameBelow : focusPrevious}
          >
            <ErrorBoundary
              fallback={() => (
                <MessageDialog kind="error" title="Error" message="Something went wrong!" onAnswer={close} />
              )}
            >
              <Content dialog={dialog} />
            </ErrorBoundary>
          </Dialog.Popup>
        </Dialog.Viewport>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

function Content({ dialog }: { dialog: OpenDialog }) {
  const { content } = dialog;
  const answer = (ok: boolean) => void closeDialog(dialog, ok);
  switch (content.kind) {
    case "popup":
      return content.popup;
    case "leave":
      return <LeaveQuestion text={content.text} onAnswer={answer} />;
    case "web":
      return <WebFramePage {...content} leave={() => closeWithoutAsking(dialog)} />;
    default:
      return <MessageDialog {...content} onAnswer={answer} />;
  }
}

const webFrameBelow = () => document.querySelector<HTMLElement>(`.${styles.page} iframe`) ?? true;
