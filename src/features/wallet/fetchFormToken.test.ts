/*
 * Checks when fetchFormToken may send its request while the deposit list is still loading. Each
 * test starts with that list pending; it then gets its response, stays silent or loses its
 * session. Only setTimeout is faked, so the tests move the waiting time on by hand.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { SessionChangedError } from "~/core/api/errors";
import { queryClient } from "~/core/api/queryClient";
import { clearPlayer } from "~/core/session";
import { depositInfoQuery } from "~/money/depositInfo";
import { fakeBackOffice } from "~/testing/fakeBackOffice";
import { fetchFormToken } from "./fetchFormToken";

const office = fakeBackOffice();
const requestToken = () => fetchFormToken("account/withdrawal", "withdraw_token");
let respond = (_: object) => {};

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  office.responses["account/withdrawal"] = { data: { withdraw_token: "T" } };
  office.responses["account/deposit"] = new Promise((resolve) => (respond = resolve));
  // Puts the list into the fetching state that fetchFormToken looks for. The catch keeps a failure
  // of this background request from failing the test as an unhandled rejection.
  void queryClient.fetchQuery({ ...depositInfoQuery, staleTime: 0, retry: false }).catch(() => {});
});
afterEach(() => {
  queryClient.clear();
  vi.useRealTimers();
});

test("waits until the deposit list has loaded before requesting the form token", async () => {
  const token = requestToken();
  await vi.advanceTimersByTimeAsync(5_000);
  expect(office.requests("account/withdrawal")).toEqual([]);
  respond({ data: {} });
  await vi.advanceTimersByTimeAsync(100);
  expect(await token).toBe("T");
});

test("requests the form token even if the deposit list never loads", async () => {
  const token = requestToken();
  // Longer than the 7,000 ms that fetchFormToken is ready to wait.
  await vi.advanceTimersByTimeAsync(10_100);
  expect(await token).toBe("T");
});

test("the request for a form token rejects if the session ends, so that nothing is sent in the next session", async () => {
  const token = expect(requestToken()).rejects.toThrow(SessionChangedError);
  clearPlayer();
  await vi.advanceTimersByTimeAsync(10_100);
  await token;
});
