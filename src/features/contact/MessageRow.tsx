/*
 * Draws one message in a closed or an open form, while the list owns both the open and the
 * selected state. A closed row previews the plain text, and an open one renders the HTML content
 * and the attachments instead. Taps are only reported through the callbacks, and the row changes
 * when new props arrive.
 */
import type { ReactNode } from "react";
import { MdAttachFile } from "react-icons/md";
import { CheckBox } from "~/controls/fields/CheckBox";
import { HtmlContent } from "~/controls/outside/HtmlContent";
import { useScrollIntoViewOnOpen } from "~/controls/useScrollIntoViewOnOpen";
import { date } from "~/core/records/read";
import { t, useTextTable } from "~/core/texts/texts";
import { Attachments } from "./Attachments";
import styles from "./MessageRow.module.css";
import type { InboxMessage } from "./memo";

/** Formats a date like "28 May". Returns the timestamp unchanged if it can't be parsed. */
const formatDay = (timestamp: string) => {
  // Reads the language without subscribing to it, because this is a plain function and not a hook.
  const { code } = useTextTable.getState();
  // "en" means American English, which puts the month first.
  const locale = code === "en" ? "en-GB" : code;
  // The day has two digits, as in "05 May", and follows the time zone of the device.
  return date(timestamp)?.toLocaleDateString(locale, { day: "2-digit", month: "short" }) ?? timestamp;
};

type Props = {
  message: InboxMessage;
  open: boolean;
  selected: boolean;
  /**
   * Reports a tap on the head, also when the row is already open. The list sets the same ID again
   * then, so a second tap doesn't close the message.
   */
  onOpen: () => void;
  onSelect: (selected: boolean) => void;
  /**
   * Rendered only while the row is open or selected, and not at all for a withdrawn message.
   */
  actions: ReactNode;
};

/** Row of the inbox, with a checkbox and a message that can be opened. */
export function MessageRow({ message, open, selected, onOpen, onSelect, actions }: Props) {
  const { subject, plainContent, content, attachments, createdAt, kind } = message;
  // Changes the look of the row and the tag, which otherwise names the recipient.
  const toAll = kind === "toAllPlayers";
  // The ref has to sit on the whole `li`, so that the row is what gets scrolled when `open`
  // changes.
  const row = useScrollIntoViewOnOpen<HTMLLIElement>(open);
  return (
    <li ref={row} className={`${styles.row} ${toAll ? styles.toAll : ""} ${open ? styles.open : ""}`}>
      <CheckBox className={styles.checkbox} aria-label={subject} checked={selected} onChange={onSelect} />
      {kind !== "withdrawn" && (
        <div className={styles.message}>
          <button type="button" className={styles.head} aria-expanded={open} onClick={onOpen}>
            <span className={styles.line}>
              <span className={`readable ${styles.sender}`}>{t("Admin")}</span>
              <span className={styles.dot} />
              {attachments.length > 0 && (
                <MdAttachFile className={`readable ${styles.clip}`} aria-hidden="true" />
              )}
              <span className={`readable ${styles.date}`}>{formatDay(createdAt)}</span>
            </span>
            <span className={styles.line}>
              <span className={`readable ${styles.subject}`}>{subject}</span>
              <span className={`readable ${styles.tag}`}>
                {toAll ? t("allPlayers") : message.recipientName}
              </span>
            </span>
            {!open && (
              <span className={styles.line}>
                <span className={`readable ${styles.preview}`}>{plainContent}</span>
                <span className={`readable ${styles.more}`} aria-hidden="true">
                  ...
                </span>
              </span>
            )}
          </button>
          {open && (
            <div className={`readable ${styles.content}`}>
              <HtmlContent html={content} />
              <Attachments names={attachments} className={styles.file} onlyPictures />
            </div>
          )}
          {(open || selected) && actions}
        </div>
      )}
    </li>
  );
}
