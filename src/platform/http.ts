import { platformFetch } from "./platformFetch";

/** At most one of `json`, `form` and `text`; `text` is a finished body and names its own content type. */
export type HttpRequest = {
  method: "GET" | "POST";
  address: string;
  headers?: Record<string, string>;
  json?: unknown;
  form?: Record<string, string | Blob>;
  text?: string;
  /** Milliseconds until the request counts as unanswered. */
  timeout?: number;
  /** Only a question has one: it breaks the question off. */
  signal?: AbortSignal;
  /** Not followed to another server. On Android the answer tells where it leads, in a browser there is none then. */
  manualRedirect?: boolean;
};

/** `redirectTo` is empty if that is no web address but an app's. */
export type HttpReply = { status: number; body: string; redirectTo?: string };

/** Answers that were asked for early, by address: the first `sendRequest` for an address gets it. */
const ahead = new Map<string, Promise<HttpReply>>();

/** Sends what the start is sure to ask soon. An answer that nobody comes for is dropped: it gets old. */
export function prefetch(request: HttpRequest): Promise<HttpReply> {
  const reply = send(request);
  const { address } = request;
  ahead.set(address, reply);
  reply.catch(() => ahead.delete(address));
  setTimeout(() => ahead.delete(address), 20_000);
  return reply;
}

/** Any status is a reply. Rejects when none came, or not the whole of it in time. */
export function sendRequest(request: HttpRequest): Promise<HttpReply> {
  const known = request.method === "GET" ? ahead.get(request.address) : undefined;
  ahead.delete(request.address);
  return known ?? send(request);
}

/** A bad network carries some five bytes a millisecond: a receipt on its way mustn't be cut off. */
const timeForFiles = ({ form = {} }: HttpRequest) =>
  Object.values(form).reduce((time, value) => time + (value instanceof Blob ? value.size / 5 : 0), 0);

/** A timer that rings late has slept with the phone: the answer may lie there unread, so it gets this much longer. */
const wakeUpGrace = 10_000;

/** Questions that a server may still be at work on. */
const questions = new Set<Promise<unknown>>();

const allAnswered = async () => {
  do {
    await Promise.allSettled(questions);
    // One may go out in this very moment, such as that for which a token has just come.
    await new Promise((resolve) => setTimeout(resolve));
  } while (questions.size > 0);
};

/**
 * Resolves once no question is under way, after `longest` at the latest. Android's own client can't break a question
 * off: it takes the answer's cookie, although nobody waits for the answer any more.
 */
export const waitForPendingReads = (longest: number) =>
  Promise.race([allAnswered(), new Promise((resolve) => setTimeout(resolve, longest))]);

async function send(request: HttpRequest): Promise<HttpReply> {
  const timeout = request.timeout ?? Math.round(60_000 + timeForFiles(request));
  const abort = new AbortController();
  request.signal?.addEventListener("abort", () => abort.abort(), { signal: abort.signal });
  let timer: ReturnType<typeof setTimeout> | undefined;
  const end = new Promise<never>((_, reject) => {
    abort.signal.addEventListener("abort", () => reject(abort.signal.reason));
    const wait = (time: number) => {
      const due = Date.now() + time;
      timer = setTimeout(() => {
        if (Date.now() - due > 1000) return wait(wakeUpGrace);
        abort.abort(new Error(`No reply within ${timeout} ms`));
      }, time);
    };
    wait(timeout);
  });
  const reply = platformFetch(request, timeout, abort.signal);
  if (request.signal) {
    questions.add(reply);
    reply.catch(() => {}).then(() => questions.delete(reply));
  }
  try {
    return await Promise.race([reply, end]);
  } finally {
    clearTimeout(timer);
    // Nothing is left to break off: this only takes the listener away.
    abort.abort();
  }
}
