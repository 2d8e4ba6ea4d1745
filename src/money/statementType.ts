import { createPlayerStore } from "~/core/session";

/** Kinds of statement, as the back office numbers them; 0 is none yet. */
export type StatementType = 0 | typeof bets | typeof money;
export const bets = 1;
export const money = 2;

type Choice = {
  type: StatementType;
  /** The page searches as soon as it opens. */
  foundAtOnce?: boolean;
};

/** Offers again what the player looked at last; after a payment that nobody knows of, what would list it. */
export const useStatementType = createPlayerStore<Choice>({ type: 0 });
