import { readReason } from "../records/apiResult";
import { object, type Raw } from "../records/read";
import { type ApiResponse, requestGetParsed, requestPostQuery } from "./client";
import { isSuccessStatus, RequestError } from "./errors";
import type { ApiPath } from "./paths";

/**
 * Returns the result of `read`. Throws a `RequestError` with the server's message if the status is an error or `read`
 * returns `undefined`.
 */
export const readResponse = <T>({ status, body }: ApiResponse, read: (body: unknown) => T | undefined): T => {
  const found = isSuccessStatus(status) ? read(body) : undefined;
  if (found === undefined) throw new RequestError(readReason(body), status);
  return found;
};

/**
 * Converts the "data" field of a response. `response` is the whole response. Returns `undefined` if the data is unusable.
 */
type Reader<T> = (data: unknown, response: Raw) => T | undefined;

const readDataField =
  <T>(read: Reader<T>) =>
  (body: unknown) => {
    const response = object(body);
    return response?.data == null ? undefined : read(response.data, response);
  };

/** Loads data from the back office, for example `fetchData("getBal", parseAmount)`. */
export const fetchData = async <T>(path: ApiPath, read: Reader<T>, request = requestGetParsed): Promise<T> =>
  readResponse(await request(path), readDataField(read));

/** Like `fetchData`, for endpoints that only accept POST. */
export const fetchDataByPost = async <T>(
  path: ApiPath,
  json: Record<string, unknown> | undefined,
  read: Reader<T>,
): Promise<T> => readResponse(await requestPostQuery(path, { json }), readDataField(read));
