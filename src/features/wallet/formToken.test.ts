/*
 * Checks that formToken holds back its request while the deposit list is loading, gives up waiting
 * after a while, and rejects if the session has changed. The setup leaves the list pending, and
 * each test decides what becomes of it by calling answer, moving the fake timers on or ending the
 * session.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { SessionChangedError } from "~/core/api/errors";
import { queryClient } from "~/core/api/queryClient";
import { clearPlayer } from "~/core/session";
import { depositInfoQuery } from "~/money/depositInfo";
import { fakeBackOffice } from "~/testing/fakeBackOffice";
import { formToken } from "./formToken";

const office = fakeBackOffice();
const ask = () => formToken("account/withdrawal", "withdraw_token");
let answer = (_: object) => {};

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  office.answers["account/withdrawal"] = { data: { withdraw_token: "T" } };
  // The promise runs its callback at once, so answer is already replaced when a test starts.
  office.answers["account/deposit"] = new Promise((resolve) => (answer = resolve));
  void queryClient.fetchQuery({ ...depositInfoQuery, staleTime: 0, retry: false }).catch(() => {});
});
afterEach(() => {
  queryClient.clear();
  vi.useRealTimers();
});

test("a form's token comes after a late list", async () => {
  const token = ask();
  await vi.advanceTimersByTimeAsync(5_000);
  expect(office.requests("account/withdrawal")).toEqual([]);
  answer({ data: {} });
  await vi.advanceTimersByTimeAsync(100);
  expect(await token).toBe("T");
});

test("it doesn't wait for ever", async () => {
  const token = ask();
  await vi.advanceTimersByTimeAsync(10_100);
  expect(await token).toBe("T");
});

test("what a player was sending when his session ended isn't sent in the next one", async () => {
  // The expectation is attached before the timers move, so that the rejection is handled when it
  // occurs.
  const token = expect(ask()).rejects.toThrow(SessionChangedError);
  clearPlayer();
  await vi.advanceTimersByTimeAsync(10_100);
  await token;
});
