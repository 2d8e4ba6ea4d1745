import { type FormEvent, type RefObject, startTransition, useEffect, useRef, useState } from "react";
import { MdArrowBack, MdClose } from "react-icons/md";
import { TextField } from "~/controls/fields/TextField";
import { IconButton } from "~/controls/IconButton";
import { useLayer } from "~/controls/layers";
import { t } from "~/core/texts/texts";
import styles from "./LobbySearch.module.css";

type Props = {
  text: string;
  /** Gets the focus back. */
  opener: RefObject<HTMLElement | null>;
  onSearch: (text: string) => void;
  onClose: () => void;
};

/** A field above the games, which follow each letter and stay in reach: a tap beside it closes it, and opens the game. */
export function LobbySearch({ text, opener, onSearch, onClose }: Props) {
  const form = useRef<HTMLFormElement>(null);
  const input = useRef<HTMLInputElement>(null);
  const [typed, setTyped] = useState(text);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const change = (words: string) => {
    setTyped(words);
    // The letter shows first, then the games, also when the field is gone by then.
    clearTimeout(timer.current);
    timer.current = setTimeout(() => startTransition(() => onSearch(words)), 30);
  };
  const clear = () => {
    change("");
    input.current?.focus();
  };
  const close = () => {
    // A game that was tapped has the focus by now, and keeps it.
    if (form.current?.contains(document.activeElement)) opener.current?.focus({ preventScroll: true });
    onClose();
  };
  const finish = (event: FormEvent) => {
    event.preventDefault();
    close();
  };
  useLayer(true, close);
  useEffect(() => {
    const closeBeside = ({ target }: Event) => form.current?.contains(target as Node) || close();
    document.addEventListener("click", closeBeside, true);
    return () => document.removeEventListener("click", closeBeside, true);
  });
  return (
    <form ref={form} className={styles.popup} onSubmit={finish}>
      <TextField
        inputRef={input}
        // Within the tap: an iPhone's keyboard comes only then.
        autoFocus
        label={t("Search")}
        labelHidden
        hint={t("Search")}
        keyboard="search"
        autoComplete="off"
        value={typed}
        onChange={change}
        before={<IconButton icon={MdArrowBack} label={t("Close")} className={styles.icon} onClick={close} />}
        after={
          typed && <IconButton icon={MdClose} label={t("Clear")} className={styles.icon} onClick={clear} />
        }
      />
    </form>
  );
}
