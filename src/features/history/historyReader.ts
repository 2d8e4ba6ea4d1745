import { object, type Raw, text } from "~/core/records/read";

/**
 * Creates a reader for the "data" field. A response with a message is a failure. If "data" is an array, there is no
 * data.
 */
export const historyReader =
  <T>(read: (data: Raw) => T) =>
  (data: unknown, response: Raw): T | undefined => {
    const found = Array.isArray(data) ? {} : object(data);
    return found && !text(response.message) ? read(found) : undefined;
  };
