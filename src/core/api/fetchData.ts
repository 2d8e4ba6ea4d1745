import { wordsIn } from "../records/answer";
import { object, type Raw } from "../records/read";
import { type Reply, requestGetParsed, requestPostQuery } from "./client";
import { isSuccessStatus, RequestError } from "./errors";
import type { ApiPath } from "./paths";

/** What `read` finds in a reply. Where it finds nothing, the reply fails with its own words. */
export const readReply = <T>({ status, body }: Reply, read: (body: unknown) => T | undefined): T => {
  const found = isSuccessStatus(status) ? read(body) : undefined;
  if (found === undefined) throw new RequestError(wordsIn(body), status);
  return found;
};

/** Makes something of a reply's "data"; `reply` is the whole of it. `undefined`: this isn't what was asked for. */
type Reader<T> = (data: unknown, reply: Raw) => T | undefined;

const inData =
  <T>(read: Reader<T>) =>
  (body: unknown) => {
    const reply = object(body);
    return reply?.data == null ? undefined : read(reply.data, reply);
  };

/** Asks the back office for data: `fetchData("getBal", parseAmount)`. */
export const fetchData = async <T>(path: ApiPath, read: Reader<T>, request = requestGetParsed): Promise<T> =>
  readReply(await request(path), inData(read));

/** The same for what it tells only to a POST. */
export const fetchDataByPost = async <T>(
  path: ApiPath,
  json: Record<string, unknown> | undefined,
  read: Reader<T>,
): Promise<T> => readReply(await requestPostQuery(path, { json }), inData(read));
