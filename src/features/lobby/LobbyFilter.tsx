/*
 * Lists the game types as radio buttons and hands over the selected one when the form is
 * submitted. The title and the close button are parts of Base UI's dialog, so the form has to be
 * rendered inside such a dialog.
 */
import { Dialog } from "@base-ui/react/dialog";
import { type FormEvent, useState } from "react";
import { MdClose } from "react-icons/md";
import { Button } from "~/controls/Button";
import { IconButton } from "~/controls/IconButton";
import { t } from "~/core/texts/texts";
import styles from "./LobbyFilter.module.css";

type Props = {
  types: string[];
  chosen: string | undefined;
  onApply: (type: string) => void;
  onClose: () => void;
};

/** Lets the player choose one of the provider's own game types. */
export function LobbyFilter({ types, chosen, onApply, onClose }: Props) {
  // `chosen` is only the starting value. A selection stays in this form until it's applied, so
  // closing without a submit changes nothing outside.
  const [type, setType] = useState(chosen);
  const apply = (event: FormEvent) => {
    event.preventDefault();
    // Without a selection, for example when the tab "new" was the filter, a submit gives "all".
    onApply(type ?? "all");
    onClose();
  };
  return (
    <form className={styles.filter} onSubmit={apply}>
      <header className={styles.header}>
        <Dialog.Title className={styles.title}>{t("selectFilter")}</Dialog.Title>
        <Dialog.Close render={<IconButton icon={MdClose} label={t("Close")} className={styles.close} />} />
      </header>
      {types.map((one) => (
        <label key={one} className={styles.type}>
          <input type="radio" name="type" checked={one === type} onChange={() => setType(one)} />
          <span>{one}</span>
        </label>
      ))}
      <Button type="submit" className={styles.apply}>
        {t("Apply")}
      </Button>
    </form>
  );
}
