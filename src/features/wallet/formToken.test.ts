import { expect, onTestFinished, test, vi } from "vitest";
import { requestGetParsed } from "~/core/api/client";
import { SessionChanged } from "~/core/api/failures";
import { clearPlayer } from "~/core/session";
import { fakeBackOffice } from "~/testing/fakeBackOffice";
import { formToken } from "./formToken";

const office = fakeBackOffice({ "account/withdrawal": { data: { withdraw_token: "T" } } });

test("what a player was sending when his session ended isn't sent in the next one", async () => {
  office.answers["account/deposit"] = new Promise(() => {});
  void requestGetParsed("account/deposit").catch(() => {});
  const token = formToken("account/withdrawal", "withdraw_token");
  clearPlayer();
  await expect(token).rejects.toThrow(SessionChanged);
});

test("a form's token comes after a late list, but it doesn't wait for ever", async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  let answer = (_: object) => {};
  office.answers["account/deposit"] = new Promise((resolve) => (answer = resolve));
  void requestGetParsed("account/deposit");
  const ask = () => formToken("account/withdrawal", "withdraw_token");
  const late = ask();
  await vi.advanceTimersByTimeAsync(5_000);
  expect(office.requests("account/withdrawal")).toEqual([]);
  answer({});
  await vi.advanceTimersByTimeAsync(100);
  expect(await late).toBe("T");

  office.answers["account/deposit"] = new Promise(() => {});
  void requestGetParsed("account/deposit");
  const alone = ask();
  await vi.advanceTimersByTimeAsync(10_100);
  expect(await alone).toBe("T");
});
