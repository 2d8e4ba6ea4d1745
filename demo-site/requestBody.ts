import type { Context } from "hono";
import { HTTPException } from "hono/http-exception";

type Fields = Record<string, string>;

const refusal = (message: string) =>
  new HTTPException(415, { res: Response.json({ message }, { status: 415 }) });

/** Texts and files of a form. Anything else than a form is refused, so that a client's mistake is seen at once. */
export const formParts = async (c: Context): Promise<{ fields: Fields; files: Record<string, File> }> => {
  if (!/^(multipart\/form-data|application\/x-www-form-urlencoded)/.test(c.req.header("Content-Type") ?? ""))
    throw refusal("This path takes a form.");
  const parts = Object.entries(await c.req.parseBody());
  return {
    fields: Object.fromEntries(
      parts.flatMap(([name, value]) => (typeof value === "string" ? [[name, value]] : [])),
    ),
    files: Object.fromEntries(
      parts.flatMap(([name, value]) => (value instanceof File ? [[name, value]] : [])),
    ),
  };
};

export const formFields = async (c: Context): Promise<Fields> => (await formParts(c)).fields;

/** The values of a JSON object. */
export const jsonFields = async (c: Context): Promise<Record<string, unknown>> => {
  const fields: unknown = await c.req.json().catch(() => undefined);
  if (typeof fields !== "object" || fields === null || Array.isArray(fields))
    throw refusal("This path takes a JSON object.");
  return fields as Record<string, unknown>;
};
