import { useId, useRef, useState } from "react";
import { MdNotificationsActive } from "react-icons/md";
import { HtmlContent } from "~/controls/outside/HtmlContent";
import { EmptyMessage } from "~/controls/QueryContent";
import { useScrollIntoViewOnOpen } from "~/controls/useScrollIntoViewOnOpen";
import { requestPostJson } from "~/core/api/client";
import { byStatus, resolveOutcome } from "~/core/api/outcome";
import { plainText } from "~/core/records/plainText";
import { t } from "~/core/texts/texts";
import styles from "./AnnouncementList.module.css";
import { Attachments } from "./Attachments";
import type { AnnouncementItem } from "./memo";

type Props = { announcements: AnnouncementItem[]; reload: () => Promise<unknown> };

/** The site's announcements to all players. An announcement is marked as read when the player opens it. */
export function AnnouncementList({ announcements, reload }: Props) {
  const [openId, setOpenId] = useState<string>();
  const markedIds = useRef(new Set<string>());

  const markRead = async ({ id, read }: AnnouncementItem) => {
    if (read || markedIds.current.has(id)) return;
    markedIds.current.add(id);
    const result = await resolveOutcome(requestPostJson("update-sys-memo-status", { msg_id: id }), {
      accepts: byStatus,
    });
    // If the request wasn't accepted, it is sent again the next time that the player opens the unread announcement.
    if (result?.outcome !== "accepted") markedIds.current.delete(id);
    if (result && result.outcome !== "unsent") await reload();
  };

  const toggle = (announcement: AnnouncementItem) => {
    const willOpen = announcement.id !== openId;
    setOpenId(willOpen ? announcement.id : undefined);
    if (willOpen) void markRead(announcement);
  };

  if (announcements.length === 0) return <EmptyMessage>{t("noDataMsg")}</EmptyMessage>;
  return (
    <ul className={styles.list}>
      {announcements.map((announcement) => (
        <Announcement
          key={announcement.id}
          announcement={announcement}
          open={announcement.id === openId}
          onToggle={() => toggle(announcement)}
        />
      ))}
    </ul>
  );
}

type CardProps = { announcement: AnnouncementItem; open: boolean; onToggle: () => void };

function Announcement({ announcement, open, onToggle }: CardProps) {
  const { subject, topic, content, attachments, createdAt } = announcement;
  const panel = useId();
  const card = useScrollIntoViewOnOpen<HTMLLIElement>(open);
  return (
    <li ref={card} className={styles.card}>
      <button
        type="button"
        className={`readable ${styles.head}`}
        aria-expanded={open}
        aria-controls={panel}
        onClick={onToggle}
      >
        <MdNotificationsActive className={styles.icon} aria-hidden="true" />
        <span className={styles.titles}>
          <b className={styles.subject}>{subject}</b>
          <span>{topic}</span>
          {/* An announcement without subject and topic shows the beginning of its content. */}
          {!subject && !topic && <span className="few-lines">{plainText(content)}</span>}
        </span>
        <span className={styles.date}>{createdAt}</span>
      </button>
      <div id={panel} hidden={!open} className={`readable ${styles.body}`}>
        {open && (
          <>
            <HtmlContent html={content} />
            <Attachments names={attachments} className={styles.file} />
          </>
        )}
      </div>
    </li>
  );
}
