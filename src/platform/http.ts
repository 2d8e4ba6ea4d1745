import { platformFetch } from "./platformFetch";

/** Set at most one of `json`, `form` and `text`. For `text`, set the content type in `headers`. */
export type HttpRequest = {
  method: "GET" | "POST";
  url: string;
  headers?: Record<string, string>;
  json?: unknown;
  form?: Record<string, string | Blob>;
  text?: string;
  /** Timeout in milliseconds. The default is one minute, plus the estimated time to upload files. */
  timeout?: number;
  /** Aborts the request. Requests with a signal also count as pending reads, see `waitForPendingReads`. */
  signal?: AbortSignal;
  /** If set, browsers reject redirects to other servers, and Android returns every redirect as `redirectTo`. */
  manualRedirect?: boolean;
};

/** `redirectTo` is the target of a redirect that wasn't followed. Empty if the target isn't an http(s) URL. */
export type RawResponse = { status: number; body: string; redirectTo?: string };

/** Responses to prefetched requests by URL. Each is used for the first GET request to its URL. */
const prefetched = new Map<string, Promise<RawResponse>>();

/**
 * Sends a GET request early. The next GET request to the same URL gets this response. An unused response is dropped
 * after 20 seconds.
 */
export function prefetch(request: HttpRequest): Promise<RawResponse> {
  const response = send(request);
  const { url } = request;
  prefetched.set(url, response);
  response.catch(() => prefetched.delete(url));
  setTimeout(() => prefetched.delete(url), 20_000);
  return response;
}

/** Resolves for every HTTP status. Rejects if there is no complete response in time. */
export function sendRequest(request: HttpRequest): Promise<RawResponse> {
  const prefetchedResponse = request.method === "GET" ? prefetched.get(request.url) : undefined;
  prefetched.delete(request.url);
  return prefetchedResponse ?? send(request);
}

/**
 * Returns the estimated time to upload files, in milliseconds. Assumes only five bytes per millisecond, because
 * requests with receipts mustn't time out on a slow network.
 */
const estimateUploadTime = ({ form = {} }: HttpRequest) =>
  Object.values(form).reduce((time, value) => time + (value instanceof Blob ? value.size / 5 : 0), 0);

/**
 * Extra time in milliseconds if the timeout fires late. In that case, the device was suspended, and may have received a
 * response that the client hasn't read yet.
 */
const wakeUpGrace = 10_000;

/** Requests with a `signal` that may still get a response. */
const pendingReads = new Set<Promise<unknown>>();

const settlePendingReads = async () => {
  do {
    await Promise.allSettled(pendingReads);
    // Another request may start right after a response, for example once a CSRF token has arrived.
    await new Promise((resolve) => setTimeout(resolve));
  } while (pendingReads.size > 0);
};

/**
 * Resolves when no read request is pending, or after `maxWait` milliseconds. Also waits for aborted requests on
 * Android, because its HTTP client can't cancel them, and their responses still set cookies.
 */
export const waitForPendingReads = (maxWait: number) =>
  Promise.race([settlePendingReads(), new Promise((resolve) => setTimeout(resolve, maxWait))]);

async function send(request: HttpRequest): Promise<RawResponse> {
  const timeout = request.timeout ?? Math.round(60_000 + estimateUploadTime(request));
  const abort = new AbortController();
  request.signal?.addEventListener("abort", () => abort.abort(), { signal: abort.signal });
  let timer: ReturnType<typeof setTimeout> | undefined;
  const aborted = new Promise<never>((_, reject) => {
    abort.signal.addEventListener("abort", () => reject(abort.signal.reason));
    const startTimer = (delay: number) => {
      const due = Date.now() + delay;
      timer = setTimeout(() => {
        if (Date.now() - due > 1000) return startTimer(wakeUpGrace);
        abort.abort(new Error(`No response within ${timeout} ms`));
      }, delay);
    };
    startTimer(timeout);
  });
  const response = platformFetch(request, timeout, abort.signal);
  if (request.signal) {
    pendingReads.add(response);
    response.catch(() => {}).then(() => pendingReads.delete(response));
  }
  try {
    return await Promise.race([response, aborted]);
  } finally {
    clearTimeout(timer);
    // The request has ended, so this only removes the listener from `request.signal`.
    abort.abort();
  }
}
