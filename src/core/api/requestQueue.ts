import { waitForPendingReads } from "~/platform/http";
import { abortPendingReads, sessionNumber, sessionSignal } from "../session";
import { waitAtMost } from "../waitAtMost";
import { forgetCsrfToken } from "./csrfToken";
import { SessionChangedError } from "./errors";

// Many back offices don't lock the session on the server. Each request reads the whole session at its start and writes
// it back at its end, together with the session cookie. This overwrites what a parallel request has changed, such as a
// form token or a login. Therefore, this queue has three kinds of requests: reads, exclusive reads and session changes.
// Other write requests aren't queued.

const waitOneTask = () => new Promise((resolve) => setTimeout(resolve));

type PendingSet = Set<Promise<unknown>>;
/** Pending login, PIN and logout requests. There may be several, because a login may include a logout. */
const sessionChanges: PendingSet = new Set();
/** Read requests that store something in the session. */
const exclusiveReads: PendingSet = new Set();

/** Sends a request that other requests have to wait for, up to `maxWait` milliseconds. */
const runBlocking = <T>(group: PendingSet, maxWait: number, send: () => Promise<T>): Promise<T> => {
  const response = send();
  // Lets the caller process the response before the waiting requests are sent.
  const finished = waitAtMost(maxWait, Promise.allSettled([response])).then(waitOneTask);
  group.add(finished);
  void finished.then(() => group.delete(finished));
  return response;
};

/**
 * Sends a request once no request of these groups is pending. There must be no `await` between the last check and
 * `send`, because a session change could start in between. Rejects if the session has changed, because the response is
 * no longer needed.
 */
const runAfter = async <T>(groups: PendingSet[], send: () => Promise<T>): Promise<T> => {
  const sessionAtStart = sessionNumber();
  while (groups.some(({ size }) => size > 0)) await Promise.all(groups.flatMap((group) => [...group]));
  if (sessionNumber() !== sessionAtStart) throw new SessionChangedError();
  return send();
};

/** For most read requests. They run in parallel, but wait for exclusive reads and session changes. */
export const runRead = <T>(read: () => Promise<T>): Promise<T> =>
  runAfter([sessionChanges, exclusiveReads], read);

/**
 * For reads that store something in the session, such as a form token or a captcha code. Waits for session changes, and
 * up to three seconds for pending reads.
 */
export const runExclusiveRead = <T>(read: () => Promise<T>): Promise<T> =>
  runAfter([sessionChanges], () =>
    runBlocking(exclusiveReads, 6_000, async () => {
      const signal = sessionSignal();
      await waitForPendingReads(3_000);
      // A session change has started during the wait.
      if (signal.aborted) throw new SessionChangedError();
      return read();
    }),
  );

/**
 * For login, PIN and logout. Aborts pending reads, because a late response could restore the old session cookie.
 * Deletes the CSRF token afterwards. Doesn't wait for other session changes, because a login may include a logout.
 */
export const runSessionChange = <T>(change: () => Promise<T>): Promise<T> => {
  abortPendingReads();
  return runBlocking(sessionChanges, 15_000, async () => {
    await waitForPendingReads(5_000);
    return change().finally(() => {
      // If the session change takes longer than the maximum wait, reads start before the change has finished. Aborts
      // these reads.
      abortPendingReads();
      forgetCsrfToken();
    });
  });
};
