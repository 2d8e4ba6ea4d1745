import { object, type Raw, text } from "~/core/records/read";

/** Reads a reply's data. One that also has a message holds nothing else of worth; an empty list stands for no data. */
export const historyReply =
  <T>(read: (data: Raw) => T) =>
  (data: unknown, reply: Raw): T | undefined => {
    const found = Array.isArray(data) ? {} : object(data);
    return found && !text(reply.message) ? read(found) : undefined;
  };
