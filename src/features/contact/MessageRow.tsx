import type { ReactNode } from "react";
import { MdAttachFile } from "react-icons/md";
import { CheckBox } from "~/controls/fields/CheckBox";
import { HtmlContent } from "~/controls/outside/HtmlContent";
import { useInViewOnceOpen } from "~/controls/useInViewOnceOpen";
import { date } from "~/core/records/read";
import { t, useTextTable } from "~/core/texts/texts";
import { Attachments } from "./Attachments";
import styles from "./MessageRow.module.css";
import type { InboxMessage } from "./memo";

/** "28 May"; what is no date stays as it was sent. */
const dayOf = (moment: string) => {
  const { code } = useTextTable.getState();
  // Plain "en" is American and puts the month first.
  const style = code === "en" ? "en-GB" : code;
  return date(moment)?.toLocaleDateString(style, { day: "2-digit", month: "short" }) ?? moment;
};

type Props = {
  message: InboxMessage;
  open: boolean;
  ticked: boolean;
  onOpen: () => void;
  onTick: (ticked: boolean) => void;
  actions: ReactNode;
};

/** One line of the inbox: a box to tick, and a message to open. */
export function MessageRow({ message, open, ticked, onOpen, onTick, actions }: Props) {
  const { subject, words, content, attachments, createdAt, kind } = message;
  const toAll = kind === "toAllPlayers";
  const row = useInViewOnceOpen<HTMLLIElement>(open);
  return (
    <li ref={row} className={`${styles.row} ${toAll ? styles.toAll : ""} ${open ? styles.open : ""}`}>
      <CheckBox className={styles.tick} aria-label={subject} checked={ticked} onChange={onTick} />
      {kind !== "withdrawn" && (
        <div className={styles.message}>
          <button type="button" className={styles.head} aria-expanded={open} onClick={onOpen}>
            <span className={styles.line}>
              <span className={`readable ${styles.sender}`}>{t("Admin")}</span>
              <span className={styles.dot} />
              {attachments.length > 0 && (
                <MdAttachFile className={`readable ${styles.clip}`} aria-hidden="true" />
              )}
              <span className={`readable ${styles.date}`}>{dayOf(createdAt)}</span>
            </span>
            <span className={styles.line}>
              <span className={`readable ${styles.subject}`}>{subject}</span>
              <span className={`readable ${styles.tag}`}>
                {toAll ? t("allPlayers") : message.recipientName}
              </span>
            </span>
            {!open && (
              <span className={styles.line}>
                <span className={`readable ${styles.preview}`}>{words}</span>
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
          {(open || ticked) && actions}
        </div>
      )}
    </li>
  );
}
