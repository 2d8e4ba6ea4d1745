/*
 * Keeps each player's inbox and lets the client read it, mark entries as read and delete messages.
 * Messages and announcements track reading differently: unread messages are a separate list of
 * ids, while an announcement carries its own status. Changes are made directly on the player's
 * account, so the counts in the next response reflect them.
 */
import { randomUUID } from "node:crypto";
import { respondWithResult } from "./accountChanges.ts";
import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { readFormFields, readJson } from "./requestBody.ts";
import { requirePlayer } from "./sessions.ts";
import { formatUtcTime } from "./siteTime.ts";

const countUnreadAnnouncements = ({ inbox }: Account) =>
  inbox.announcements.filter((announcement) => announcement.read_status !== 2).length;

/** Adds a message at the top of the inbox. */
export const sendMessage = ({ inbox, userName }: Account, subject: string, content: string) => {
  const id = randomUUID();
  const created_at = formatUtcTime(Date.now());
  inbox.messages.unshift({
    id,
    topic: "Service",
    subject,
    content,
    recipient_name: userName,
    created_at,
    recp_status: "1",
  });
  // The id has to be in both lists: without this entry the message would appear in the inbox but
  // not in the unread count.
  inbox.unread.push(id);
};

const messageNotFound = { exception: "ModelNotFoundException", message: "This message is no longer there." };

export const addInboxEndpoints = (backOffice: BackOffice) => {
  backOffice.get(
    "/api/ajaxCheckMsgs",
    requirePlayer((c, player) => {
      const inboxCnt = player.inbox.unread.length;
      const notiCnt = countUnreadAnnouncements(player);
      return c.json({ inboxCnt, notiCnt, memoblinkstate: inboxCnt > 0, notiblinkState: notiCnt > 0 });
    }),
  );

  backOffice.get(
    "/memo",
    requirePlayer((c, { inbox }) =>
      c.json({
        data: {
          inbox: inbox.messages,
          sys_topics: inbox.announcements,
          inpox_msg_count: inbox.unread.length,
        },
      }),
    ),
  );

  backOffice.post(
    "/update-memo-status",
    requirePlayer(async (c, { inbox }) => {
      const { type, mode, ...rest } = await readFormFields(c);
      // Picks only numbered fields such as `msg_id[0]` and ignores any others in the form.
      const ids = Object.entries(rest).flatMap(([name, id]) => (/^msg_id\[\d+\]$/.test(name) ? [id] : []));
      if (mode !== "1" || ids.length === 0 || !["read", "delete"].includes(type ?? "")) {
        const errors = { msg_id: ["The message is missing."] };
        return c.json({ exception: "ValidationException", errors, message: "This can't be done." }, 422);
      }
      const chosen = inbox.messages.filter(({ id }) => ids.includes(id));
      // One unknown id refuses the whole request before anything changes. An id sent twice does
      // the same, since one message is found for two ids.
      if (chosen.length < ids.length) return c.json(messageNotFound, 404);
      if (type === "delete") {
        // Checked before the removal, so a single message to all players keeps the others from
        // being deleted too.
        if (chosen.some(({ recp_status }) => recp_status === "2"))
          return respondWithResult(c, "A message to all players can't be deleted.", "");
        inbox.messages = inbox.messages.filter((message) => !chosen.includes(message));
      }
      // Runs for deletion as well, or deleted messages would still be counted as unread.
      inbox.unread = inbox.unread.filter((id) => !ids.includes(id));
      return respondWithResult(c, undefined, type === "read" ? "Marked as read." : "Deleted.");
    }),
  );

  backOffice.post(
    "/update-sys-memo-status",
    requirePlayer(async (c, player) => {
      const { msg_id } = await readJson(c);
      // The id is compared as text, so `msg_id` has to arrive as a string.
      const announcement = player.inbox.announcements.find(({ id }) => String(id) === msg_id);
      if (announcement) announcement.read_status = 2;
      // Counted after the change, so the client gets the new number; marking an announcement twice
      // changes nothing more.
      return c.json({ s: announcement ? "s" : "f", count: countUnreadAnnouncements(player) });
    }),
  );
};
