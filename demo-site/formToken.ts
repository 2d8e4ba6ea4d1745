import { randomBytes } from "node:crypto";
import type { Session } from "./sessions.ts";

/** Each form for money holds one. The session keeps the latest only: whatever form opens next ends the one before. */
export const newFormToken = (session: Session): string => {
  session.formToken = randomBytes(12).toString("hex");
  return session.formToken;
};

/** Good once. */
export const takeFormToken = (session: Session, sent: unknown): boolean => {
  if (!session.formToken || sent !== session.formToken) return false;
  session.formToken = undefined;
  return true;
};
