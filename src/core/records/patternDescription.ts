import { object, text } from "./read";

/** Explains a pattern that the site has set for a field. */
export type PatternDescription = { message?: string; example?: string };

export const readPatternDescription = (value: unknown): PatternDescription | undefined => {
  const raw = object(value);
  return raw && { message: text(raw.message), example: text(raw.example) };
};
