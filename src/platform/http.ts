import { onAndroid } from "./device";

/** At most one of `json`, `form` and `text`; `text` is a finished body and names its own content type. */
export type HttpRequest = {
  method: "GET" | "POST" | "HEAD";
  address: string;
  headers?: Record<string, string>;
  json?: unknown;
  form?: Record<string, string | Blob>;
  text?: string;
  /** Milliseconds until the request counts as unanswered. */
  timeout?: number;
  /** Breaks the request off. Android's own client goes on all the same. */
  signal?: AbortSignal;
};

export type HttpReply = { status: number; body: string };

/** Answers that were asked for early, by address: the first `sendRequest` for an address gets it. */
const ahead = new Map<string, Promise<HttpReply>>();

/** Sends what the start is sure to ask soon. An answer that nobody comes for is dropped: it gets old. */
export function askAhead(request: HttpRequest): Promise<HttpReply> {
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
const timeToWake = 10_000;

async function send(request: HttpRequest): Promise<HttpReply> {
  const timeout = request.timeout ?? Math.round(60_000 + timeForFiles(request));
  const abort = new AbortController();
  request.signal?.addEventListener("abort", () => abort.abort(), { signal: abort.signal });
  let timer: ReturnType<typeof setTimeout> | undefined;
  const silence = new Promise<never>((_, reject) => {
    const wait = (time: number) => {
      const due = Date.now() + time;
      timer = setTimeout(() => {
        if (Date.now() - due > 1000) return wait(timeToWake);
        reject(new Error(`No reply within ${timeout} ms`));
        abort.abort();
      }, time);
    };
    wait(timeout);
  });
  try {
    const reply = onAndroid
      ? import("./nativeHttp").then((native) => native.sendNatively(request, timeout))
      : sendByFetch(request, abort.signal);
    return await Promise.race([reply, silence]);
  } finally {
    clearTimeout(timer);
    // Nothing is left to break off: this only takes the listener away.
    abort.abort();
  }
}

async function sendByFetch(request: HttpRequest, signal: AbortSignal): Promise<HttpReply> {
  const headers = new Headers(request.headers);
  let body: BodyInit | undefined = request.text;
  if (request.json !== undefined) {
    headers.set("content-type", "application/json");
    body = JSON.stringify(request.json);
  } else if (request.form) {
    // The browser writes this header itself: only it knows the boundary between the fields.
    headers.delete("content-type");
    const form = new FormData();
    for (const [name, value] of Object.entries(request.form)) form.append(name, value);
    body = form;
  }
  const response = await fetch(request.address, {
    method: request.method,
    headers,
    body,
    signal,
    credentials: "same-origin",
    // Browsers keep some answers for ever, "gone" among them; and a player's data belongs on no disk.
    cache: "no-store",
  });
  return { status: response.status, body: await response.text() };
}
