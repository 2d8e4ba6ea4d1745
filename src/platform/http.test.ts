import { afterEach, expect, test, vi } from "vitest";
import { prefetch, type RawResponse, sendRequest, waitForPendingReads } from "./http";
import { platformFetch } from "./platformFetch";

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test("a form is sent without the caller's `Content-Type`, so that the browser sets it", async () => {
  const fetch = vi.fn(async (_url: string, _init: RequestInit) => new Response("{}"));
  vi.stubGlobal("fetch", fetch);
  await sendRequest({
    method: "POST",
    url: "/x",
    headers: { "Content-Type": "application/json", "d-key": "A" },
    form: { name: "demo" },
  });
  const { headers, body, credentials } = fetch.mock.calls[0]?.[1] ?? {};
  expect([...new Headers(headers)]).toEqual([["d-key", "A"]]);
  expect((body as FormData).get("name")).toBe("demo");
  expect(credentials).toBe("same-origin");
});

test("redirects to another server are followed, unless `manualRedirect` is set", async () => {
  const fetch = vi.fn(async (_url: string, _init: RequestInit) => new Response("{}"));
  vi.stubGlobal("fetch", fetch);
  await sendRequest({ method: "GET", url: "/pay/7", manualRedirect: true });
  await sendRequest({ method: "GET", url: "/x" });
  expect(fetch.mock.calls.map(([, { mode }]) => mode)).toEqual(["same-origin", undefined]);
});

test("a request times out if the body of its response never ends", async () => {
  vi.useFakeTimers();
  const endless = new Response(new ReadableStream());
  vi.stubGlobal("fetch", async () => endless);
  const outcome = expect(sendRequest({ method: "GET", url: "/x", timeout: 5000 })).rejects.toThrow("5000");
  await vi.advanceTimersByTimeAsync(5000);
  await outcome;
});

test("after the device was suspended, a request has ten more seconds to get its response before it times out", async () => {
  vi.useFakeTimers();
  let respond = (_: Response) => {};
  vi.stubGlobal("fetch", () => new Promise((resolve) => (respond = resolve)));
  const withoutResponse = expect(sendRequest({ method: "POST", url: "/x" })).rejects.toThrow("60000");
  const withLateResponse = sendRequest({ method: "POST", url: "/y" });
  vi.setSystemTime(Date.now() + 90_000);
  await vi.advanceTimersByTimeAsync(60_000);
  respond(new Response("done"));
  await vi.advanceTimersByTimeAsync(10_000);
  await withoutResponse;
  await expect(withLateResponse).resolves.toEqual({ status: 200, body: "done" });
});

test("normal and prefetched requests are aborted by their signal", async () => {
  const fetch = vi.fn(
    (_: string, { signal }: RequestInit) =>
      new Promise<never>((_, fail) => signal?.addEventListener("abort", () => fail(signal.reason))),
  );
  vi.stubGlobal("fetch", fetch);
  const session = new AbortController();
  const outcome = expect(sendRequest({ method: "GET", url: "/x", signal: session.signal })).rejects.toThrow();
  const ahead = expect(prefetch({ method: "GET", url: "/y", signal: session.signal })).rejects.toThrow();
  session.abort();
  await outcome;
  await ahead;
  // The aborted response isn't kept, so the next request is sent again.
  fetch.mockImplementation(async () => new Response("new") as never);
  await expect(sendRequest({ method: "GET", url: "/y" })).resolves.toMatchObject({ body: "new" });
});

test("`waitForPendingReads` also waits for an aborted request if the device can't cancel it", async () => {
  let respond = (_: RawResponse) => {};
  vi.mocked(platformFetch).mockImplementationOnce(() => new Promise((resolve) => (respond = resolve)));
  const session = new AbortController();
  const outcome = expect(sendRequest({ method: "GET", url: "/x", signal: session.signal })).rejects.toThrow();
  session.abort();
  await outcome;
  const responded = vi.fn();
  const waiting = waitForPendingReads(60_000).then(responded);
  await waitForPendingReads(20);
  expect(responded).not.toHaveBeenCalled();
  respond({ status: 200, body: "" });
  await waiting;
});

test("a request with a file of 500 kB times out after 150 to 170 seconds instead of 60", async () => {
  vi.useFakeTimers();
  vi.stubGlobal("fetch", () => new Promise(() => {}));
  const onError = vi.fn();
  const receipt = new Blob([new Uint8Array(500_000)]);
  sendRequest({ method: "POST", url: "/x", form: { receipt } }).catch(onError);
  await vi.advanceTimersByTimeAsync(150_000);
  expect(onError).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(20_000);
  expect(onError).toHaveBeenCalled();
});
