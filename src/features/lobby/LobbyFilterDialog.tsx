/*
 * Shows the game types as radio buttons in a dialog whose visibility the caller controls with
 * `open`. The dialog doesn't close by itself: it calls `onClose`, and the caller then has to set
 * `open` to false. A submit passes the selection to `onApply` first.
 */
import { Dialog } from "@base-ui/react/dialog";
import { type FormEvent, useState } from "react";
import { MdClose } from "react-icons/md";
import { Button } from "~/controls/Button";
import { IconButton } from "~/controls/IconButton";
import { useLayer } from "~/controls/layers";
import { t } from "~/core/texts/texts";
import styles from "./LobbyFilterDialog.module.css";

type Props = {
  open: boolean;
  types: string[];
  chosen: string | undefined;
  onApply: (type: string) => void;
  onClose: () => void;
};

/** The provider's own kinds of games, one of which can be chosen. */
export function LobbyFilterDialog({ open, onClose, ...filter }: Props) {
  // Gets `open` as an argument, because this component also renders while the dialog is closed and
  // a hook can't be called conditionally.
  useLayer(open, onClose);
  return (
    <Dialog.Root open={open} onOpenChange={(opens) => opens || onClose()}>
      <Dialog.Portal>
        <Dialog.Backdrop className={styles.backdrop} />
        <Dialog.Viewport className={styles.viewport}>
          <Dialog.Popup className={styles.popup}>
            <header className={styles.header}>
              <Dialog.Title className={styles.title}>{t("selectFilter")}</Dialog.Title>
              <Dialog.Close
                render={<IconButton icon={MdClose} label={t("Close")} className={styles.close} />}
              />
            </header>
            <Choice {...filter} onClose={onClose} />
          </Dialog.Popup>
        </Dialog.Viewport>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

/**
 * Keeps the selection in a component inside the popup. Base UI unmounts the popup's content when
 * the dialog closes, so a selection that wasn't applied is gone at the next opening, and `chosen`
 * is read again.
 */
function Choice({ types, chosen, onApply, onClose }: Omit<Props, "open">) {
  const [type, setType] = useState(chosen);
  const apply = (event: FormEvent) => {
    event.preventDefault();
    onApply(type ?? "all");
    onClose();
  };
  return (
    <form onSubmit={apply}>
      {types.map((one) => (
        <label key={one} className={styles.type}>
          <input type="radio" name="type" checked={one === type} onChange={() => setType(one)} />
          {one}
        </label>
      ))}
      <Button type="submit" className={styles.apply}>
        {t("Apply")}
      </Button>
    </form>
  );
}
