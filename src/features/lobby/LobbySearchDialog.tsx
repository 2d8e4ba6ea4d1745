/*
 * Shows a search field in a dialog and reports the text shortly after a change. The outer
 * component handles opening, closing and focus, while the inner one keeps the typed text, so that
 * typing doesn't wait for the caller to filter its list. Both share the ref to the input: the
 * dialog needs it for the initial focus, the field for clearing.
 */
import { Dialog } from "@base-ui/react/dialog";
import { type FormEvent, type RefObject, startTransition, useRef, useState } from "react";
import { MdArrowBack, MdClose } from "react-icons/md";
import { TextField } from "~/controls/fields/TextField";
import { IconButton } from "~/controls/IconButton";
import { useLayer } from "~/controls/layers";
import { t } from "~/core/texts/texts";
import styles from "./LobbySearchDialog.module.css";

type Props = {
  open: boolean;
  text: string;
  /** Gets the focus back. */
  opener: RefObject<HTMLElement | null>;
  onSearch: (text: string) => void;
  onClose: () => void;
};

/** A field above the games, which follow each letter. */
export function LobbySearchDialog({ open, onClose, opener, ...search }: Props) {
  const input = useRef<HTMLInputElement>(null);
  useLayer(open, onClose);
  return (
    <Dialog.Root open={open} onOpenChange={(opens) => opens || onClose()}>
      <Dialog.Portal>
        <Dialog.Backdrop className={styles.backdrop} />
        <Dialog.Popup
          className={styles.popup}
          aria-label={t("Search")}
          initialFocus={input}
          finalFocus={opener}
        >
          <Field {...search} input={input} onClose={onClose} />
        </Dialog.Popup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

type FieldProps = Omit<Props, "open" | "opener"> & { input: RefObject<HTMLInputElement | null> };

function Field({ text, onSearch, onClose, input }: FieldProps) {
  // Starts with the current search, so reopening shows the earlier text. Later changes of `text`
  // aren't taken over while the field is mounted.
  const [typed, setTyped] = useState(text);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const change = (words: string) => {
    setTyped(words);
    // The letter shows first, then the games, also when the field is gone by then.
    clearTimeout(timer.current);
    // Typing "a" and then "ab" within 30 ms calls `onSearch` once, with "ab". The transition lets
    // React interrupt the rendering of the results when another letter arrives.
    timer.current = setTimeout(() => startTransition(() => onSearch(words)), 30);
  };
  const clear = () => {
    change("");
    // The clear button disappears together with the text, so the focus would be lost without this.
    input.current?.focus();
  };
  const finish = (event: FormEvent) => {
    // Keeps the browser from loading the page anew. The search needs no submit, because the timer
    // runs it.
    event.preventDefault();
    onClose();
  };
  return (
    <form onSubmit={finish}>
      <TextField
        inputRef={input}
        // The dialog gives the focus a moment after the tap: too late for an iPhone's keyboard.
        autoFocus
        label={t("Search")}
        labelHidden
        hint={t("Search")}
        keyboard="search"
        autoComplete="off"
        value={typed}
        onChange={change}
        before={
          <IconButton icon={MdArrowBack} label={t("Close")} className={styles.icon} onClick={onClose} />
        }
        after={
          typed && <IconButton icon={MdClose} label={t("Clear")} className={styles.icon} onClick={clear} />
        }
      />
    </form>
  );
}
