import { object, text } from "./read";

/** What a site says of a field whose pattern is its own. */
export type FieldRequirement = { message?: string; example?: string };

export const readFieldRequirement = (value: unknown): FieldRequirement | undefined => {
  const raw = object(value);
  return raw && { message: text(raw.message), example: text(raw.example) };
};
