/** Any JSON object from a server. Each function below converts an unknown value to a type and ignores invalid data. */
export type Raw = Record<string, unknown>;

const isObject = (value: unknown): value is Raw =>
  typeof value === "object" && value !== null && !Array.isArray(value);

export const object = (value: unknown): Raw | undefined => (isObject(value) ? value : undefined);

/**
 * Converts a string or number to a string. Returns `undefined` for "null", because some back offices send it for a
 * missing value.
 */
export const text = (value: unknown): string | undefined => {
  if (typeof value === "number" && Number.isFinite(value)) return String(value);
  return typeof value === "string" && value !== "" && value !== "null" ? value : undefined;
};

export const decimal = (value: unknown): number | undefined => {
  if (typeof value === "number") return Number.isFinite(value) ? value : undefined;
  if (typeof value !== "string" || !/^\s*[-+]?(\d+\.?\d*|\.\d+)(e[-+]?\d+)?\s*$/i.test(value))
    return undefined;
  return Number(value);
};

export const integer = (value: unknown): number | undefined => {
  const number = decimal(value);
  return number !== undefined && Number.isSafeInteger(number) ? number : undefined;
};

export function flag(value: unknown): boolean | undefined;
export function flag(value: unknown, whenMissing: boolean): boolean;
export function flag(value: unknown, whenMissing?: boolean): boolean | undefined {
  if (value === true || value === 1 || value === "1" || value === "true") return true;
  if (value === false || value === 0 || value === "0" || value === "false") return false;
  return whenMissing;
}

/** Returns the entries of a list, or the values of an object, because some lists are sent as objects. */
export const list = (value: unknown): unknown[] =>
  Array.isArray(value) ? value : isObject(value) ? Object.values(value) : [];

/** Flattens a list whose entries may be grouped. A group is a list, or an object without `requiredField`. */
export const flattenGroups = (value: unknown, requiredField: string): unknown[] =>
  list(value).flatMap((entry) =>
    Array.isArray(entry) || (isObject(entry) && !(requiredField in entry))
      ? list(entry).filter(isObject)
      : [entry],
  );

/** Converts the objects in a list. Drops other entries, and objects for which `read` returns `undefined`. */
export const listOf = <T>(value: unknown, read: (entry: Raw) => T | undefined): T[] =>
  list(value).flatMap((entry) => {
    const record = isObject(entry) ? read(entry) : undefined;
    return record === undefined ? [] : [record];
  });

export const texts = (value: unknown): string[] =>
  list(value).flatMap((entry) => {
    const found = text(entry);
    return found === undefined ? [] : [found];
  });

const plainId = (value: unknown) => text(isObject(value) ? value.$oid : value);

/** Returns a record's ID from "id" or "_id", either plain or as {"$oid": "…"}. */
export const idOf = (raw: Raw): string | undefined => plainId(raw.id) ?? plainId(raw._id);

/** Reads a date from a string, from milliseconds or from {"$date": {"$numberLong": "…"}}. */
export const date = (value: unknown): Date | undefined => {
  if (isObject(value)) {
    const inner = value.$date;
    return date(isObject(inner) ? inner.$numberLong : inner);
  }
  const milliseconds = decimal(value);
  const found = milliseconds !== undefined ? new Date(milliseconds) : new Date(text(value) ?? Number.NaN);
  return Number.isNaN(found.getTime()) ? undefined : found;
};
