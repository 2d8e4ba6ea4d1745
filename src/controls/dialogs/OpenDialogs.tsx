import { Dialog } from "@base-ui/react/dialog";
import { useEffect, useRef, useState } from "react";
import { useNavigationState } from "~/core/navigationState";
import { ErrorBoundary } from "../ErrorBoundary";
import { useLayer } from "../layers";
import { useConnected } from "../useConnected";
import { closeDialog, closeWithoutAsking, forgetDialog, type OpenDialog, useDialogs } from "./dialogs";
import { LeaveQuestion } from "./LeaveQuestion";
import { MessageDialog } from "./MessageDialog";
import styles from "./OpenDialogs.module.css";
import { WebFramePage } from "./WebFramePage";

export function OpenDialogs() {
  const dialogs = useDialogs((s) => s.dialogs);
  const gone = useNavigationState((s) => !!s.goneNotice);
  const covered = !useConnected() || gone;
  const [newest, setNewest] = useState(0);
  const next = dialogs.find(({ number }) => number > newest);

  // Dialogs open one after the other, for each hides from screen readers what is there already. None opens beneath a
  // notice that covers everything: it would take the notice's keys.
  useEffect(() => {
    if (next?.open === false) return forgetDialog(next);
    if (!next || covered) return;
    const timer = setTimeout(() => setNewest(next.number));
    return () => clearTimeout(timer);
  }, [next, covered]);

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
  const placeBefore = () => {
    const { activeElement } = document;
    if (activeElement !== document.body && !popup.current?.contains(activeElement)) return false;
    const place = dialog.findFocused();
    if (place?.tabIndex !== -1) return place ?? true;
    // This is a page. The library would give the focus to its first button.
    place.focus({ preventScroll: true });
    return false;
  };
  return (
    <Dialog.Root
      open={open}
      disablePointerDismissal={ignoreOutsideTap || separate}
      onOpenChange={(opens) => opens || close()}
      onOpenChangeComplete={(opens) => opens || forgetDialog(dialog)}
    >
      <Dialog.Portal>
        <Dialog.Backdrop className={`${styles.backdrop} ${blurred ? styles.blurred : ""}`} />
        <Dialog.Viewport className={isPage ? styles.screen : styles.viewport}>
          <Dialog.Popup
            ref={popup}
            className={isPage ? styles.page : styles.popup}
            role={isPage || content.kind === "popup" ? "dialog" : "alertdialog"}
            // A game takes keys at once, and goes on taking them after "No"; a pop-up is first of all read.
            initialFocus={
              isPage
                ? () => popup.current?.querySelector("iframe")
                : content.kind === "popup"
                  ? popup
                  : undefined
            }
            finalFocus={content.kind === "leave" ? pageBelow : placeBefore}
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

const pageBelow = () => document.querySelector<HTMLElement>(`.${styles.page} iframe`) ?? true;
