import { afterEach, beforeEach, expect, test, vi } from "vitest";

/** Requests stay pending until the test calls `result` or `fail`. */
let requests: { result: () => void; fail: () => void; init?: RequestInit }[];
/** Listeners for the device's "online" and "offline" events. */
let deviceEvents: Record<string, () => void>;
let connectivity: typeof import("./connectivity");
let changes: boolean[];

beforeEach(async () => {
  vi.useFakeTimers();
  requests = [];
  changes = [];
  deviceEvents = {};
  vi.stubGlobal(
    "fetch",
    (_: string, init?: RequestInit) =>
      new Promise((result, fail) => {
        requests.push({ result: () => result(new Response()), fail: () => fail(new TypeError()), init });
      }),
  );
  vi.stubGlobal(
    "addEventListener",
    (event: string, listener: () => void) => (deviceEvents[event] = listener),
  );
  vi.resetModules();
  connectivity = await import("./connectivity");
  connectivity.setProbeUrl("/site/api/");
  connectivity.onConnectionChange((connected) => changes.push(connected));
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("the client assumes a connection until a check fails, and reports each change once", async () => {
  expect(connectivity.hasConnection()).toBe(true);
  for (const _ of [1, 2]) {
    const check = connectivity.checkConnection();
    requests.at(-1)?.fail();
    expect(await check).toBe(false);
  }
  expect(changes).toEqual([false]);
});

test("a failed check is repeated until the server responds", async () => {
  const check = connectivity.checkConnection();
  requests[0]?.fail();
  await check;
  await vi.advanceTimersByTimeAsync(10_000);
  expect(requests).toHaveLength(2);
  requests[1]?.result();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(requests).toHaveLength(2);
  expect(changes).toEqual([false, true]);
});

test("a failed connection check is ignored if a newer one has succeeded", async () => {
  const old = connectivity.checkConnection();
  const recent = connectivity.checkConnection();
  requests[1]?.result();
  await recent;
  requests[0]?.fail();
  await old;
  expect(changes).toEqual([]);
});

test("the client counts as offline after five seconds without a response, until a late response arrives", async () => {
  const check = connectivity.checkConnection();
  await vi.advanceTimersByTimeAsync(5_000);
  expect(await check).toBe(false);
  await vi.advanceTimersByTimeAsync(2_000);
  requests[0]?.result();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(changes).toEqual([false, true]);
  expect(requests).toHaveLength(1);
});

test("a brief loss of the connection isn't reported, even if the first check gets no response", async () => {
  deviceEvents.offline?.();
  deviceEvents.online?.();
  requests[1]?.result();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(changes).toEqual([]);
  expect(requests).toHaveLength(2);
});

test("connection checks send no cookies, and online or offline events that change nothing start no check", async () => {
  deviceEvents.online?.();
  expect(requests).toEqual([]);
  deviceEvents.offline?.();
  requests[0]?.fail();
  await vi.advanceTimersByTimeAsync(0);
  deviceEvents.offline?.();
  expect(requests).toHaveLength(1);
  deviceEvents.online?.();
  requests[1]?.result();
  await vi.advanceTimersByTimeAsync(0);
  expect(changes).toEqual([false, true]);
  expect(requests.map(({ init }) => init?.credentials)).toEqual(["omit", "omit"]);
});
