import { matching } from "~/core/matching";
import type { InboxMessage } from "./memo";

export const pageSize = 10;

/** Those in which a player reads the words that he looks for. */
export const findMessages = (messages: InboxMessage[], typed: string): InboxMessage[] =>
  matching(messages, typed, ({ subject, topic, words, recipientName }) => [
    subject,
    topic,
    words,
    recipientName,
  ]);

/** Where the buttons of the pager lead; nothing where that is nowhere. */
export const pagerSteps = (page: number, pages: number) => {
  const back = page > 1;
  const on = page < pages;
  return {
    First: back ? 1 : undefined,
    Previous: back ? page - 1 : undefined,
    Next: on ? page + 1 : undefined,
    Last: on ? pages : undefined,
  };
};
