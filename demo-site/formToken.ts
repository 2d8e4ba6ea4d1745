import { randomBytes } from "node:crypto";
import type { Session } from "./sessions.ts";

/** Creates the token of a deposit or withdrawal form. Opening another form invalidates it. */
export const createFormToken = (session: Session): string => {
  session.formToken = randomBytes(12).toString("hex");
  return session.formToken;
};

/** Accepts a valid token only once. */
export const consumeFormToken = (session: Session, sent: unknown): boolean => {
  if (!session.formToken || sent !== session.formToken) return false;
  session.formToken = undefined;
  return true;
};
