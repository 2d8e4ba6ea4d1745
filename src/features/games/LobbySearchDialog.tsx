/*
 * Shows a search field in a dialog while the parent owns the text and the open state. Typing goes
 * straight out through `onChange` and returns as `text`, so nothing is left to apply when the
 * dialog closes. The back arrow, a submit and a dismissal by the dialog itself all end in
 * `onClose`.
 */
import { Dialog } from "@base-ui/react/dialog";
import { type FormEvent, useRef } from "react";
import { MdArrowBack, MdClose } from "react-icons/md";
import { useLayer } from "~/controls/layers";
import { TextField } from "~/controls/TextField";
import { t } from "~/core/texts/texts";
import styles from "./LobbySearchDialog.module.css";

type Props = { open: boolean; text: string; onChange: (text: string) => void; onClose: () => void };

/** A field above the games, which follow each letter. */
export function LobbySearchDialog({ open, text, onChange, onClose }: Props) {
  const input = useRef<HTMLInputElement>(null);
  useLayer(open, onClose);
  // Submitting just closes, since the parent already has the text. Without `preventDefault` the
  // browser would send the form and reload the page.
  const finish = (event: FormEvent) => {
    event.preventDefault();
    onClose();
  };
  // The clear button disappears as soon as `text` is empty and would take the focus with it, so
  // the focus goes back to the field.
  const clear = () => {
    onChange("");
    input.current?.focus();
  };
  // `opens || onClose()` passes on closing alone; opening is up to the parent.
  return (
    <Dialog.Root open={open} onOpenChange={(opens) => opens || onClose()}>
      <Dialog.Portal>
        <Dialog.Backdrop className={styles.backdrop} />
        <Dialog.Popup className={styles.popup} aria-label={t("Search")} initialFocus={input}>
          <form onSubmit={finish}>
            <TextField
              inputRef={input}
              label={t("Search")}
              labelHidden
              hint={t("Search")}
              keyboard="search"
              autoComplete="off"
              value={text}
              onChange={onChange}
              before={
                <button type="button" className={styles.icon} aria-label={t("Close")} onClick={onClose}>
                  <MdArrowBack aria-hidden="true" />
                </button>
              }
              after={
                text && (
                  <button type="button" className={styles.icon} aria-label={t("Clear")} onClick={clear}>
                    <MdClose aria-hidden="true" />
                  </button>
                )
              }
            />
          </form>
        </Dialog.Popup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}
