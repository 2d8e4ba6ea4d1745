import { object, type Raw, text } from "~/core/records/read";

/** Creates a reader for the "data" field. A message means a failure, and an array means that there is no data. */
export const historyReader =
  <T>(read: (data: Raw) => T) =>
  (data: unknown, response: Raw): T | undefined => {
    const found = Array.isArray(data) ? {} : object(data);
    return found && !text(response.message) ? read(found) : undefined;
  };
