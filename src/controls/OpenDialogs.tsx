/*
 * Renders the store's dialogs as modal layers, in the order of the list. Closing takes two steps:
 * an answer or a dismissal calls `closeDialog`, and `forgetDialog` follows once Base UI reports
 * that the closing transition has ended. A layer therefore has to stay in the list with `open`
 * false until then, or its transition would be cut off.
 */
import { Dialog } from "@base-ui/react/dialog";
import { closeDialog, forgetDialog, type OpenDialog, useDialogs } from "./dialogs";
import { LeaveQuestion } from "./LeaveQuestion";
import { useLayer } from "./layers";
import { MessageDialog } from "./MessageDialog";
import styles from "./OpenDialogs.module.css";

export function OpenDialogs() {
  const dialogs = useDialogs((s) => s.dialogs);
  return dialogs.map((dialog) => <Layer key={dialog.number} dialog={dialog} />);
}

function Layer({ dialog }: { dialog: OpenDialog }) {
  const { content, open, held } = dialog;
  const close = () => void closeDialog(dialog);
  // The layer stack gets the same `close` as Base UI, so both routes dismiss the dialog without an
  // answer.
  useLayer(open, close);
  return (
    <Dialog.Root
      open={open}
      disablePointerDismissal={held}
      onOpenChange={(opens) => opens || close()}
      onOpenChangeComplete={(opens) => opens || forgetDialog(dialog)}
    >
      <Dialog.Portal>
        <Dialog.Backdrop className={styles.backdrop} />
        <Dialog.Viewport className={styles.viewport}>
          <Dialog.Popup className={styles.popup} role={content.kind === "popup" ? "dialog" : "alertdialog"}>
            <Content dialog={dialog} />
          </Dialog.Popup>
        </Dialog.Viewport>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

function Content({ dialog }: { dialog: OpenDialog }) {
  const { content } = dialog;
  // Passes true or false, whereas a dismissal passes no second argument.
  const answer = (ok: boolean) => void closeDialog(dialog, ok);
  switch (content.kind) {
    case "popup":
      return content.popup;
    case "leave":
      return <LeaveQuestion text={content.text} onAnswer={answer} />;
    case "web":
      return null;
    default:
      return <MessageDialog {...content} onAnswer={answer} />;
  }
}
