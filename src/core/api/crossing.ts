import { breakOffQuestions, sessionNumber } from "../session";
import { forgetCsrfToken, knownCsrfToken } from "./csrfToken";
import { SessionChanged } from "./failures";

/** Nobody waits longer to look at a page because a login gets no answer. */
const patience = 15_000;

let crossing: Promise<unknown> | undefined;

/**
 * For a step into a session or out of it. Each answer of the site brings the cookie of the session in which it was asked
 * for, and one that comes beside this step's own would undo it. So whatever is being asked is broken off, and asked again
 * behind it.
 */
export const cross = <T>(step: () => Promise<T>): Promise<T> => {
  breakOffQuestions();
  // One that is still on its way is broken off, too.
  if (!knownCsrfToken()) forgetCsrfToken();
  const stepping = step();
  const over = Promise.race([
    Promise.allSettled([crossing, stepping]),
    new Promise((resolve) => setTimeout(resolve, patience)),
    // Whoever has taken the step draws his conclusions first.
  ]).then(() => new Promise((resolve) => setTimeout(resolve)));
  crossing = over;
  void over.then(() => {
    if (crossing === over) crossing = undefined;
  });
  return stepping;
};

/** Sends a question now, or once nobody is between two sessions. */
export const askWhenCrossed = async <T>(question: () => Promise<T>): Promise<T> => {
  const startedIn = sessionNumber();
  while (crossing) await crossing;
  if (sessionNumber() !== startedIn) throw new SessionChanged();
  return question();
};
