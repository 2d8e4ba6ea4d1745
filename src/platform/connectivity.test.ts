import { afterEach, beforeEach, expect, test, vi } from "vitest";

/** Each request waits until the test lets the server answer or be silent. */
let requests: { answer: () => void; fail: () => void; how?: RequestInit }[];
/** What the device tells of its network. */
let tell: Record<string, () => void>;
let connectivity: typeof import("./connectivity");
let seen: boolean[];

beforeEach(async () => {
  vi.useFakeTimers();
  requests = [];
  seen = [];
  tell = {};
  vi.stubGlobal(
    "fetch",
    (_: string, how?: RequestInit) =>
      new Promise((answer, fail) => {
        requests.push({ answer: () => answer(new Response()), fail: () => fail(new TypeError()), how });
      }),
  );
  vi.stubGlobal("addEventListener", (event: string, listener: () => void) => (tell[event] = listener));
  vi.resetModules();
  connectivity = await import("./connectivity");
  connectivity.setProbeAddress("/site/api/");
  connectivity.onConnectionChange((connected) => seen.push(connected));
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("is connected until shown otherwise, and tells each change once", async () => {
  expect(connectivity.hasConnection()).toBe(true);
  for (const _ of [1, 2]) {
    const check = connectivity.checkConnection();
    requests.at(-1)?.fail();
    expect(await check).toBe(false);
  }
  expect(seen).toEqual([false]);
});

test("asks again by itself until the server answers", async () => {
  const check = connectivity.checkConnection();
  requests[0]?.fail();
  await check;
  await vi.advanceTimersByTimeAsync(10_000);
  expect(requests).toHaveLength(2);
  requests[1]?.answer();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(requests).toHaveLength(2);
  expect(seen).toEqual([false, true]);
});

test("an old silence doesn't overrule a new answer", async () => {
  const old = connectivity.checkConnection();
  const recent = connectivity.checkConnection();
  requests[1]?.answer();
  await recent;
  requests[0]?.fail();
  await old;
  expect(seen).toEqual([]);
});

test("a slow site is missed after five seconds, and there again with its late answer", async () => {
  const check = connectivity.checkConnection();
  await vi.advanceTimersByTimeAsync(5_000);
  expect(await check).toBe(false);
  await vi.advanceTimersByTimeAsync(2_000);
  requests[0]?.answer();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(seen).toEqual([false, true]);
  expect(requests).toHaveLength(1);
});

test("what the device takes back within a second leaves no notice, though the first question is lost", async () => {
  tell.offline?.();
  tell.online?.();
  requests[1]?.answer();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(seen).toEqual([]);
  expect(requests).toHaveLength(2);
});

test("asks only when the device contradicts what is known, and never with the session's cookie", async () => {
  tell.online?.();
  expect(requests).toEqual([]);
  tell.offline?.();
  requests[0]?.fail();
  await vi.advanceTimersByTimeAsync(0);
  tell.offline?.();
  expect(requests).toHaveLength(1);
  tell.online?.();
  requests[1]?.answer();
  await vi.advanceTimersByTimeAsync(0);
  expect(seen).toEqual([false, true]);
  expect(requests.map(({ how }) => how?.credentials)).toEqual(["omit", "omit"]);
});
