import { randomBytes } from "node:crypto";
import type { Account } from "./accounts.ts";

/** Each form for money holds one. The site knows a player's latest only: whatever form opens next ends the one before. */
export const newFormToken = (player: Account): string => {
  player.formToken = randomBytes(12).toString("hex");
  return player.formToken;
};

/** Good once. */
export const takeFormToken = (player: Account, sent: unknown): boolean => {
  if (!player.formToken || sent !== player.formToken) return false;
  player.formToken = undefined;
  return true;
};
