import { readReplyMessage } from "../records/answer";
import { object, type Raw } from "../records/read";
import { type Reply, requestGetParsed, requestPostQuery } from "./client";
import { isSuccessStatus, RequestError } from "./errors";
import type { ApiPath } from "./paths";

/**
 * Returns the result of `read`. Throws the server's message if the status is an error or `read` returns `undefined`.
 */
export const readReply = <T>({ status, body }: Reply, read: (body: unknown) => T | undefined): T => {
  const found = isSuccessStatus(status) ? read(body) : undefined;
  if (found === undefined) throw new RequestError(readReplyMessage(body), status);
  return found;
};

/**
 * Converts the "data" field of a response. `reply` is the whole response. Returns `undefined` if the data is unusable.
 */
type Reader<T> = (data: unknown, reply: Raw) => T | undefined;

const readDataField =
  <T>(read: Reader<T>) =>
  (body: unknown) => {
    const reply = object(body);
    return reply?.data == null ? undefined : read(reply.data, reply);
  };

/** Loads data from the back office, for example `fetchData("getBal", parseAmount)`. */
export const fetchData = async <T>(path: ApiPath, read: Reader<T>, request = requestGetParsed): Promise<T> =>
  readReply(await request(path), readDataField(read));

/** Like `fetchData`, for endpoints that only answer POST. */
export const fetchDataByPost = async <T>(
  path: ApiPath,
  json: Record<string, unknown> | undefined,
  read: Reader<T>,
): Promise<T> => readReply(await requestPostQuery(path, { json }), readDataField(read));
