import { breakOffQuestions, sessionNumber } from "../session";
import { forgetCsrfToken, knownCsrfToken } from "./csrfToken";
import { SessionChanged } from "./failures";

// Many sites don't lock a session: each request reads it, and writes it back whole when it ends, with its cookie. What
// another request has changed meanwhile is lost, a login say. So whatever changes the session runs alone.

const pause = (time = 0) => new Promise((resolve) => setTimeout(resolve, time));

/** Questions wait no longer than this behind a request that gets no answer. */
const patience = 15_000;

/** An answer may take so long on a busy evening. A question that has waited longer is taken for lost. */
const slowest = 10_000;

const questions = new Set<Promise<unknown>>();
let held: Promise<unknown> | undefined;

/** Questions wait until this work is done. */
const hold = <T>(work: () => Promise<T>): Promise<T> => {
  const working = work();
  // The caller deals with the answer first, before the waiting questions go out.
  const over = Promise.race([Promise.allSettled([held, working]), pause(patience)]).then(() => pause());
  held = over;
  void over.then(() => {
    if (held === over) held = undefined;
  });
  return working;
};

/** Several may hold the session one after the other. */
const sessionFree = async () => {
  while (held) await held;
};

/** Asks now, or once the session is free. */
export const askInTurn = async <T>(question: () => Promise<T>): Promise<T> => {
  const startedIn = sessionNumber();
  if (held) await Promise.race([sessionFree(), pause(patience)]);
  if (sessionNumber() !== startedIn) throw new SessionChanged();
  const asked = question();
  const over = Promise.race([Promise.allSettled([asked]), pause(slowest)]);
  questions.add(over);
  void over.then(() => questions.delete(over));
  return asked;
};

/** For login and logout. Breaks off the questions under way: late answers would bring the old cookie back. */
export const cross = <T>(step: () => Promise<T>): Promise<T> => {
  breakOffQuestions();
  // A token that was being asked for is among them: whoever needs one asks again.
  if (!knownCsrfToken()) forgetCsrfToken();
  return hold(step);
};

/**
 * For a question whose answer the session has to remember, a form's token say. It waits for another form, and for a
 * login or logout. Questions under way end first.
 */
export const askAlone = <T>(question: () => Promise<T>): Promise<T> => {
  const startedIn = sessionNumber();
  const before = held;
  return hold(async () => {
    await before;
    await Promise.all(questions);
    if (sessionNumber() !== startedIn) throw new SessionChanged();
    return question();
  });
};
