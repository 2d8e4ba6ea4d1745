import type { Context } from "hono";
import { HTTPException } from "hono/http-exception";

type Fields = Record<string, string>;

const createRefusal = (message: string) =>
  new HTTPException(415, { res: Response.json({ message }, { status: 415 }) });

/** Reads the text fields and files of a form. Other content types are refused, so that client mistakes are noticed. */
export const readForm = async (c: Context): Promise<{ fields: Fields; files: Record<string, File> }> => {
  if (!/^(multipart\/form-data|application\/x-www-form-urlencoded)/.test(c.req.header("Content-Type") ?? ""))
    throw createRefusal("This path takes a form.");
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

export const readFormFields = async (c: Context): Promise<Fields> => (await readForm(c)).fields;

/** Reads a JSON object. Other bodies are refused with status 415. */
export const readJson = async (c: Context): Promise<Record<string, unknown>> => {
  const fields: unknown = await c.req.json().catch(() => undefined);
  if (typeof fields !== "object" || fields === null || Array.isArray(fields))
    throw createRefusal("This path takes a JSON object.");
  return fields as Record<string, unknown>;
};
