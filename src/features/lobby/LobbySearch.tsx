import { type FormEvent, type RefObject, startTransition, useEffect, useRef, useState } from "react";
import { MdArrowBack, MdClose } from "react-icons/md";
import { TextField } from "~/controls/fields/TextField";
import { IconButton } from "~/controls/IconButton";
import { useLayer } from "~/controls/layers";
import { t } from "~/core/texts/texts";
import styles from "./LobbySearch.module.css";

type Props = {
  text: string;
  /** Gets the focus when the search is closed, if the focus is still in the search. */
  opener: RefObject<HTMLElement | null>;
  onSearch: (text: string) => void;
  onClose: () => void;
};

/**
 * Search field above the games, which are filtered while the player types. The games can still be tapped, which also
 * closes the field.
 */
export function LobbySearch({ text, opener, onSearch, onClose }: Props) {
  const form = useRef<HTMLFormElement>(null);
  const input = useRef<HTMLInputElement>(null);
  const [typed, setTyped] = useState(text);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const changeSearch = (newText: string) => {
    setTyped(newText);
    // Shows the typed text before filtering the games. The timer isn't cancelled when the field closes.
    clearTimeout(timer.current);
    timer.current = setTimeout(() => startTransition(() => onSearch(newText)), 30);
  };
  const clear = () => {
    changeSearch("");
    input.current?.focus();
  };
  const close = () => {
    // If the player has tapped a game, the game keeps the focus.
    if (form.current?.contains(document.activeElement)) opener.current?.focus({ preventScroll: true });
    onClose();
  };
  const submit = (event: FormEvent) => {
    event.preventDefault();
    close();
  };
  useLayer(true, close);
  useEffect(() => {
    const closeOnOutsideClick = ({ target }: Event) => form.current?.contains(target as Node) || close();
    document.addEventListener("click", closeOnOutsideClick, true);
    return () => document.removeEventListener("click", closeOnOutsideClick, true);
  });
  return (
    <form ref={form} className={styles.popup} onSubmit={submit}>
      <TextField
        inputRef={input}
        // Focuses the field during the tap. An iPhone wouldn't open its keyboard if the field got the focus later.
        autoFocus
        label={t("Search")}
        labelHidden
        hint={t("Search")}
        keyboard="search"
        autoComplete="off"
        value={typed}
        onChange={changeSearch}
        before={<IconButton icon={MdArrowBack} label={t("Close")} className={styles.icon} onClick={close} />}
        after={
          typed && <IconButton icon={MdClose} label={t("Clear")} className={styles.icon} onClick={clear} />
        }
      />
    </form>
  );
}
