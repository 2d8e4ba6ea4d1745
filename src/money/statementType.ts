import { createPlayerStore } from "~/core/session";

/** Statement types as numbered by the back office. 0: not chosen yet. */
export type StatementType = 0 | typeof bets | typeof money;
export const bets = 1;
export const money = 2;

type Choice = {
  type: StatementType;
  searchOnOpen?: boolean;
};

/**
 * Remembers which statement the player opened last. After a payment with an unknown outcome, it is the one that lists
 * payments.
 */
export const useStatementType = createPlayerStore<Choice>({ type: 0 });
