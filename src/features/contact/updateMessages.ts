import { requestMultipart } from "~/core/api/client";

export type MessageAction = "read" | "delete";

/** Marks messages as read, or deletes them. */
export const updateMessages = (type: MessageAction, ids: string[]) =>
  requestMultipart("update-memo-status", {
    type,
    mode: "1",
    ...Object.fromEntries(ids.map((id, index) => [`msg_id[${index}]`, id])),
  });
