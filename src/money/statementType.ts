import { playerStore } from "~/core/session";

/** Kinds of statement, as the back office numbers them; 0 is none yet. */
export type StatementType = 0 | typeof bets | typeof money;
export const bets = 1;
export const money = 2;

type Choice = {
  type: StatementType;
  /** The page opens with what it finds. */
  foundAtOnce?: boolean;
};

/** What the player looked at last is offered again; after money that nobody knows of, where it would stand. */
export const useStatementType = playerStore<Choice>({ type: 0 });
