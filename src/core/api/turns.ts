import { breakOffQuestions, sessionNumber } from "../session";
import { forgetCsrfToken, knownCsrfToken } from "./csrfToken";
import { SessionChanged } from "./failures";

// Many a site locks no session: each request writes it back whole when it ends, and brings its cookie along. What another
// one has changed meanwhile is lost. So whatever changes the session has it for itself.

const pause = (time = 0) => new Promise((resolve) => setTimeout(resolve, time));

/** Nobody waits longer to look at a page because something else gets no answer. */
const patience = 15_000;

const questions = new Set<Promise<unknown>>();
let held: Promise<unknown> | undefined;

/** Meanwhile questions wait. */
const hold = <T>(work: () => Promise<T>): Promise<T> => {
  const working = work();
  // Whoever has asked draws his conclusions first.
  const over = Promise.race([Promise.allSettled([held, working]), pause(patience)]).then(() => pause());
  held = over;
  void over.then(() => {
    if (held === over) held = undefined;
  });
  return working;
};

/** Asks now, or once the session is free. */
export const askInTurn = async <T>(question: () => Promise<T>): Promise<T> => {
  const startedIn = sessionNumber();
  while (held) await held;
  if (sessionNumber() !== startedIn) throw new SessionChanged();
  const asked = question();
  questions.add(asked);
  return asked.finally(() => questions.delete(asked));
};

/** For a step into a session or out of it: an answer that came beside this step's own would undo it. */
export const cross = <T>(step: () => Promise<T>): Promise<T> => {
  breakOffQuestions();
  // One that is still on its way is broken off, too.
  if (!knownCsrfToken()) forgetCsrfToken();
  return hold(step);
};

/** For a question whose answer the session has to remember, a form's token say. Those before it get a moment to end. */
export const askAlone = <T>(question: () => Promise<T>): Promise<T> =>
  hold(async () => {
    await Promise.race([Promise.allSettled(questions), pause(2_000)]);
    return question();
  });
