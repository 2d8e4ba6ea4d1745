/*
 * Lays out a message according to its kind: a table supplies colours, icon and often a fixed
 * title, and the props fill in the rest. Texts pass through `localised` before they are compared
 * or changed, so both work on what the player reads. The buttons report true or false through
 * `onAnswer`, and closing is up to the caller.
 */
import { Dialog } from "@base-ui/react/dialog";
import type { ReactNode } from "react";
import { MdCheck, MdClose, MdOutlineCancel, MdPriorityHigh } from "react-icons/md";
import { localised, t } from "~/core/texts/texts";
import type { Message } from "./dialogs";
import styles from "./MessageDialog.module.css";

type Appearance = { className?: string; icon?: ReactNode; title?: string };

/**
 * The `Record` type makes the compiler demand an entry for each new kind. An entry without an
 * icon, such as `plain`, shows no heading at all, so a `title` passed with it has no effect.
 */
const appearances: Record<Message["kind"], Appearance> = {
  message: { icon: <MdPriorityHigh /> },
  warning: { className: styles.warning, icon: <MdOutlineCancel />, title: "Warning" },
  error: { className: styles.error, icon: <MdClose /> },
  success: { className: styles.success, icon: <MdCheck />, title: "Success" },
  action: { className: styles.success, icon: <MdCheck />, title: "Alert" },
  confirm: { icon: <MdPriorityHigh />, title: "Warning" },
  list: { className: styles.error, icon: <MdClose />, title: "Alert" },
  plain: {},
};

/**
 * For kinds that aren't listed here, the `button` prop is ignored.
 */
const customButtonKinds: Message["kind"][] = ["message", "error", "success"];

export function MessageDialog({
  kind,
  title = "",
  message,
  button = "Ok",
  rows = [],
  onAnswer,
}: Message & { onAnswer: (ok: boolean) => void }) {
  const appearance = appearances[kind];
  const text = localised(message);
  // The table's title wins over the prop: a `warning` with the title "Oops" is still headed
  // "Warning", while an `error` with that title shows "Oops". Without either, the heading is
  // empty.
  const heading = localised(appearance.title ?? title);
  // Upper case comes last, because the lookup needs the text as it was passed. A `confirm` with
  // the button "Delete" still starts from "Ok".
  const label = localised(customButtonKinds.includes(kind) ? button : "Ok").toUpperCase();
  return (
    <div className={`${styles.card} ${appearance.className ?? ""}`}>
      {appearance.icon && (
        <>
          <span className={styles.icon} aria-hidden="true">
            {appearance.icon}
          </span>
          <Dialog.Title className={`readable ${styles.title}`}>{heading}</Dialog.Title>
          {/* Hides a message that only repeats the title, because many back offices only respond with "Success". */}
          {text.toLowerCase() !== heading.toLowerCase() && (
            <Dialog.Description className={`readable ${styles.text}`}>{text}</Dialog.Description>
          )}
        </>
      )}
      {/* Without a title, the message is the dialog's accessible name. */}
      {!appearance.icon && (
        <Dialog.Title className={`readable ${styles.text}`} render={<p />}>
          {text}
        </Dialog.Title>
      )}
      {rows.length > 0 && (
        <ul className={`readable ${rows.length > 1 ? styles.rows : styles.row}`}>
          {rows.map((row) => (
            <li key={row}>{localised(row)}</li>
          ))}
        </ul>
      )}
      <div className={styles.buttons}>
        <button type="button" className={`readable ${styles.ok}`} onClick={() => onAnswer(true)}>
          {label}
        </button>
        {kind === "confirm" && (
          <button type="button" className={`readable ${styles.cancel}`} onClick={() => onAnswer(false)}>
            {t("Cancel")}
          </button>
        )}
      </div>
    </div>
  );
}
