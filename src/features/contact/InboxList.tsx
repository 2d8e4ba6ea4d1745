/*
 * Searches, pages and selects the messages on the client, and sends the read and delete actions
 * for them. The search text narrows `messages`, the page cuts a slice out of the result, and the
 * toolbar works on that slice alone. Toolbar and rows share `applyAction` and its `busy` flag.
 * Messages are not removed locally: `reload` has to bring a new `messages` prop.
 */
import { useRef, useState } from "react";
import { MdSearch } from "react-icons/md";
import { acceptedOrWarn } from "~/controls/dialogs/acceptedOrWarn";
import { showDialog } from "~/controls/dialogs/dialogs";
import { CheckBox } from "~/controls/fields/CheckBox";
import { TextField } from "~/controls/fields/TextField";
import { Pager } from "~/controls/Pager";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { byFlagOrMessage, resolveOutcome } from "~/core/api/outcome";
import { t } from "~/core/texts/texts";
import styles from "./InboxList.module.css";
import { findMessages, pageSize } from "./inboxPages";
import { MessageActions } from "./MessageActions";
import { MessageRow } from "./MessageRow";
import type { InboxMessage } from "./memo";
import { type MessageAction, updateMessages } from "./updateMessages";

type Props = {
  messages: InboxMessage[];
  reload: () => Promise<unknown>;
};

/** The player's messages, with search, pages and actions. */
export function InboxList({ messages, reload }: Props) {
  const [typed, setTyped] = useState("");
  // The page that was asked for, which may lie past the end once the list shrinks. Rendering uses
  // the limited `page` instead.
  const [requestedPage, setPage] = useState(1);
  const [openId, setOpenId] = useState<string>();
  // IDs stay selected when the page or the search changes, so this set can contain messages that
  // aren't shown.
  const [selectedIds, setSelectedIds] = useState<ReadonlySet<string>>(new Set());
  const [busy, send] = useSiteMutation("messages");
  const top = useRef<HTMLDivElement>(null);

  const found = findMessages(messages, typed);
  // With 21 messages and 10 per page this is 3, and with no match it is 0. The limit below still
  // gives page 1 then.
  const pages = Math.ceil(found.length / pageSize);
  // If all messages on the last page have been deleted, the previous page is shown.
  const page = Math.max(1, Math.min(requestedPage, pages));
  const shown = found.slice((page - 1) * pageSize, page * pageSize);
  // Limits toolbar actions to rows that the player can see. A message selected on another page is
  // left out.
  const selectedOnPage = shown.filter(({ id }) => selectedIds.has(id)).map(({ id }) => id);

  const changeSelection = (rows: InboxMessage[], on: boolean) => {
    // The set is copied, because React skips the update if it gets the same object again.
    const next = new Set(selectedIds);
    for (const { id } of rows) on ? next.add(id) : next.delete(id);
    setSelectedIds(next);
  };

  const showPage = (next: number) => {
    setPage(next);
    top.current?.scrollIntoView();
  };

  const applyAction = async (action: MessageAction, ids: string[]) => {
    // Nothing is sent for an empty selection. Row buttons pass their own ID, so only the toolbar
    // can get here.
    if (ids.length === 0) return void showDialog({ kind: "plain", message: "pleaseSelectMessage" });
    await send(async () => {
      const result = await resolveOutcome(updateMessages(action, ids), {
        accepts: byFlagOrMessage,
        unknownMessage: "inboxOutcomeUnknown",
      });
      if (acceptedOrWarn(result, "Warning")) {
        // Clears the selection on all pages, even after an action on a single row. After a refusal
        // it is kept, so that the player can try again.
        setSelectedIds(new Set());
        void showDialog({ kind: "success", message: result.message ?? "Success" });
      }
      // Also reloads the list after a refusal or an unknown outcome, to show what has really changed.
      if (result && result.outcome !== "unsent") await reload();
    });
  };

  return (
    <div ref={top} className={styles.inbox}>
      <TextField
        className={styles.search}
        keyboard="search"
        label={t("searchHere")}
        labelHidden
        hint={t("searchHere")}
        maxLength={25}
        value={typed}
        onChange={(text) => {
          setTyped(text);
          // A new search starts at its first page, because the old page number belongs to another
          // result.
          setPage(1);
        }}
        after={<MdSearch className={`readable ${styles.searchIcon}`} aria-hidden="true" />}
      />
      <div className={styles.toolbar}>
        <CheckBox
          className={`readable ${styles.all}`}
          checked={shown.length > 0 && selectedOnPage.length === shown.length}
          disabled={shown.length === 0}
          onChange={(on) => changeSelection(shown, on)}
        >
          {t("selectAll")}
        </CheckBox>
        <MessageActions disabled={busy} onAction={(action) => applyAction(action, selectedOnPage)} />
      </div>
      {shown.length > 0 && (
        <ul className={styles.messages}>
          {shown.map((message) => (
            <MessageRow
              key={message.id}
              message={message}
              open={message.id === openId}
              selected={selectedIds.has(message.id)}
              onOpen={() => setOpenId(message.id)}
              onSelect={(on) => changeSelection([message], on)}
              actions={
                <MessageActions disabled={busy} onAction={(action) => applyAction(action, [message.id])} />
              }
            />
          ))}
        </ul>
      )}
      <p className={shown.length > 0 ? "visually-hidden" : `readable ${styles.empty}`} role="status">
        {shown.length === 0 && t(messages.length > 0 ? "No message fits your search." : "noDataMsg")}
      </p>
      <Pager page={page} pages={pages} onShow={showPage} showFirstAndLast />
    </div>
  );
}
