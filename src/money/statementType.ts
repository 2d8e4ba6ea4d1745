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
 * Remembers which statement the player opened last. If the player checks a withdrawal with an unknown outcome, `money`
 * is selected, and `searchOnOpen` loads the statement immediately.
 */
export const useStatementType = createPlayerStore<Choice>({ type: 0 });
