import { afterEach, expect, test, vi } from "vitest";
import { type HttpReply, prefetch, sendRequest, waitForPendingReads } from "./http";
import { platformFetch } from "./platformFetch";

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test("leaves the content type of a form to the browser", async () => {
  const fetch = vi.fn(async (_address: string, _init: RequestInit) => new Response("{}"));
  vi.stubGlobal("fetch", fetch);
  await sendRequest({
    method: "POST",
    address: "/x",
    headers: { "Content-Type": "application/json", "d-key": "A" },
    form: { name: "demo" },
  });
  const { headers, body, credentials } = fetch.mock.calls[0]?.[1] ?? {};
  expect([...new Headers(headers)]).toEqual([["d-key", "A"]]);
  expect((body as FormData).get("name")).toBe("demo");
  expect(credentials).toBe("same-origin");
});

test("an address that leads on to another server isn't used up by a question", async () => {
  const fetch = vi.fn(async (_address: string, _init: RequestInit) => new Response("{}"));
  vi.stubGlobal("fetch", fetch);
  await sendRequest({ method: "GET", address: "/pay/7", manualRedirect: true });
  await sendRequest({ method: "GET", address: "/x" });
  expect(fetch.mock.calls.map(([, { mode }]) => mode)).toEqual(["same-origin", undefined]);
});

test("gives up on a reply whose body never ends", async () => {
  vi.useFakeTimers();
  const endless = new Response(new ReadableStream());
  vi.stubGlobal("fetch", async () => endless);
  const outcome = expect(sendRequest({ method: "GET", address: "/x", timeout: 5000 })).rejects.toThrow(
    "5000",
  );
  await vi.advanceTimersByTimeAsync(5000);
  await outcome;
});

test("a phone that has slept reads the answer that lies ready before it gives up", async () => {
  vi.useFakeTimers();
  let answer = (_: Response) => {};
  vi.stubGlobal("fetch", () => new Promise((resolve) => (answer = resolve)));
  const lost = expect(sendRequest({ method: "POST", address: "/x" })).rejects.toThrow("60000");
  const asked = sendRequest({ method: "POST", address: "/y" });
  vi.setSystemTime(Date.now() + 90_000);
  await vi.advanceTimersByTimeAsync(60_000);
  answer(new Response("done"));
  await vi.advanceTimersByTimeAsync(10_000);
  await lost;
  await expect(asked).resolves.toEqual({ status: 200, body: "done" });
});

test("breaks off what nobody waits for any more", async () => {
  const fetch = vi.fn(
    (_: string, { signal }: RequestInit) =>
      new Promise<never>((_, fail) => signal?.addEventListener("abort", () => fail(signal.reason))),
  );
  vi.stubGlobal("fetch", fetch);
  const session = new AbortController();
  const outcome = expect(
    sendRequest({ method: "GET", address: "/x", signal: session.signal }),
  ).rejects.toThrow();
  const ahead = expect(prefetch({ method: "GET", address: "/y", signal: session.signal })).rejects.toThrow();
  session.abort();
  await outcome;
  await ahead;
  // The answer that was broken off is forgotten: the next question goes out anew.
  fetch.mockImplementation(async () => new Response("new") as never);
  await expect(sendRequest({ method: "GET", address: "/y" })).resolves.toMatchObject({ body: "new" });
});

test("a question that the device can't break off ends for the client, but it is known to be under way", async () => {
  let arrive = (_: HttpReply) => {};
  vi.mocked(platformFetch).mockImplementationOnce(() => new Promise((resolve) => (arrive = resolve)));
  const session = new AbortController();
  const outcome = expect(
    sendRequest({ method: "GET", address: "/x", signal: session.signal }),
  ).rejects.toThrow();
  session.abort();
  await outcome;
  const answered = vi.fn();
  const quiet = waitForPendingReads(60_000).then(answered);
  await waitForPendingReads(20);
  expect(answered).not.toHaveBeenCalled();
  arrive({ status: 200, body: "" });
  await quiet;
});

test("a picture on a bad network has the time it needs", async () => {
  vi.useFakeTimers();
  vi.stubGlobal("fetch", () => new Promise(() => {}));
  const given = vi.fn();
  const receipt = new Blob([new Uint8Array(500_000)]);
  sendRequest({ method: "POST", address: "/x", form: { receipt } }).catch(given);
  await vi.advanceTimersByTimeAsync(150_000);
  expect(given).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(20_000);
  expect(given).toHaveBeenCalled();
});
