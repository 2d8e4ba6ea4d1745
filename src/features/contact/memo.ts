import { queryOptions, useQuery } from "@tanstack/react-query";
import { fetchData } from "~/core/api/fetchData";
import { queryClient } from "~/core/api/queryClient";
import { plainText, title } from "~/core/records/plainText";
import { idOf, integer, listOf, object, type Raw, text, texts } from "~/core/records/read";
import { useWhileLoggedIn } from "~/core/session";
import { refreshUnreadMessages } from "~/core/unreadMessages";

export type InboxMessage = {
  id: string;
  subject: string;
  topic: string;
  /** HTML or plain text. */
  content: string;
  /** `content` without HTML tags. */
  plainContent: string;
  recipientName: string;
  attachments: string[];
  createdAt: string;
  /** A withdrawn message is shown as a row with only a checkbox. */
  kind: "personal" | "toAllPlayers" | "withdrawn";
};

export type AnnouncementItem = {
  id: string;
  subject: string;
  topic: string;
  content: string;
  attachments: string[];
  createdAt: string;
  read: boolean;
};

export type Memo = {
  inbox: InboxMessage[];
  announcements: AnnouncementItem[];
  /** Number of unread messages, or `undefined` if the back office doesn't send it. */
  unread?: number;
};

const readAttachments = (value: unknown): string[] => {
  const name = text(value);
  return name ? [name] : texts(value);
};

const readTexts = (raw: Raw) => ({
  subject: title(raw.subject) ?? "",
  topic: title(raw.topic) ?? "",
  content: text(raw.content) ?? "",
  attachments: readAttachments(raw.attachments),
  createdAt: text(raw.created_at) ?? "",
});

const kinds: Record<string, InboxMessage["kind"]> = { 2: "toAllPlayers", 3: "withdrawn" };

const readMessage = (raw: Raw): InboxMessage | undefined => {
  const id = idOf(raw);
  const texts = readTexts(raw);
  return id === undefined
    ? undefined
    : {
        ...texts,
        id,
        plainContent: plainText(texts.content),
        recipientName: text(raw.recipient_name) ?? "",
        kind: kinds[text(raw.recp_status) ?? ""] ?? "personal",
      };
};

const readAnnouncement = (raw: Raw): AnnouncementItem | undefined => {
  const id = idOf(raw);
  return id === undefined ? undefined : { ...readTexts(raw), id, read: integer(raw.read_status) === 2 };
};

export const readMemo = (value: unknown): Memo | undefined => {
  const data = object(value);
  if (!data) return undefined;
  const inbox = listOf(data.inbox, readMessage);
  return {
    inbox,
    announcements: listOf(data.sys_topics, readAnnouncement),
    unread: inbox.length === 0 ? 0 : integer(data.inpox_msg_count),
  };
};

const memoQuery = queryOptions({
  queryKey: ["memo"],
  queryFn: () => {
    // Also updates the badge in the menu, which has to show the same number as the tab.
    void refreshUnreadMessages();
    return fetchData("memo", readMemo);
  },
});

/** Messages and announcements. Refetched each time the inbox opens. */
export const useInbox = () => useQuery({ ...memoQuery, enabled: useWhileLoggedIn() });

/** Call this when there may be a new message. Updates the badge, and the inbox if it is open. */
export const refreshInbox = () => {
  void refreshUnreadMessages();
  void queryClient.invalidateQueries({ queryKey: memoQuery.queryKey });
};
