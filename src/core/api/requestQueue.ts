import { waitForPendingReads } from "~/platform/http";
import { abortPendingReads, sessionNumber, sessionSignal } from "../session";
import { waitAtMost } from "../waitAtMost";
import { forgetCsrfToken } from "./csrfToken";
import { SessionChangedError } from "./errors";

// Many sites don't lock a session: each request reads it, and writes it back whole when it ends, with its cookie. What
// another request has changed meanwhile is lost: a form's token, or a login. Hence these three ways to send.

const pause = () => new Promise((resolve) => setTimeout(resolve));

type UnderWay = Set<Promise<unknown>>;
/** A login may hold a logout, so there may be several. */
const changes: UnderWay = new Set();
/** Questions whose answer the session has to remember. */
const lasting: UnderWay = new Set();

/** Runs something for which others wait, but no longer than `longest`: it may get no answer. */
const runAs = <T>(kind: UnderWay, longest: number, work: () => Promise<T>): Promise<T> => {
  const working = work();
  // The caller deals with the answer first, before the waiting questions go out.
  const over = waitAtMost(longest, Promise.allSettled([working])).then(pause);
  kind.add(over);
  void over.then(() => kind.delete(over));
  return working;
};

/**
 * Begins once all of these are over, in the same moment: in the next one a change may be under way again. Fails if the
 * player changes meanwhile: nobody needs the answer any more.
 */
const behind = async <T>(kinds: UnderWay[], work: () => Promise<T>): Promise<T> => {
  const startedIn = sessionNumber();
  while (kinds.some(({ size }) => size > 0)) await Promise.all(kinds.flatMap((kind) => [...kind]));
  if (sessionNumber() !== startedIn) throw new SessionChangedError();
  return work();
};

/** For any question: asks at once, unless one of the other two is under way. */
export const runRead = <T>(question: () => Promise<T>): Promise<T> => behind([changes, lasting], question);

/** For a question whose answer the session has to remember: a form's token, or a captcha's code. Others end first. */
export const runExclusiveRead = <T>(question: () => Promise<T>): Promise<T> =>
  behind([changes], () =>
    runAs(lasting, 6_000, async () => {
      const session = sessionSignal();
      await waitForPendingReads(3_000);
      // Another change has begun meanwhile.
      if (session.aborted) throw new SessionChangedError();
      return question();
    }),
  );

/**
 * For login, PIN and logout. Breaks off the questions under way, since a late answer would bring the old cookie back,
 * and ends the CSRF token. It waits for no other change: a login may hold a logout.
 */
export const changeSession = <T>(change: () => Promise<T>): Promise<T> => {
  abortPendingReads();
  return runAs(changes, 15_000, async () => {
    await waitForPendingReads(5_000);
    return change().finally(() => {
      // Some may have gone out after all, behind a change that took too long.
      abortPendingReads();
      forgetCsrfToken();
    });
  });
};
