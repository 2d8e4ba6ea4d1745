import { filterBySearch } from "~/core/search";
import type { InboxMessage } from "./memo";

export const pageSize = 10;

/** The messages in which the player can read the words that he looks for. */
export const findMessages = (messages: InboxMessage[], typed: string): InboxMessage[] =>
  filterBySearch(messages, typed, ({ subject, topic, words, recipientName }) => [
    subject,
    topic,
    words,
    recipientName,
  ]);
