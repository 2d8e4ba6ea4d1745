import { filterBySearch } from "~/core/search";
import type { InboxMessage } from "./memo";

export const pageSize = 10;

/** Searches the text that the player can see, so HTML tags aren't found. */
export const findMessages = (messages: InboxMessage[], typed: string): InboxMessage[] =>
  filterBySearch(messages, typed, ({ subject, topic, plainContent, recipientName }) => [
    subject,
    topic,
    plainContent,
    recipientName,
  ]);
