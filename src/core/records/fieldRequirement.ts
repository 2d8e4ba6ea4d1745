import { object, text } from "./read";

/** Explains a pattern that the site has set for a field. */
export type FieldRequirement = { message?: string; example?: string };

export const readFieldRequirement = (value: unknown): FieldRequirement | undefined => {
  const raw = object(value);
  return raw && { message: text(raw.message), example: text(raw.example) };
};
