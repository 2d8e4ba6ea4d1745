/*
 * Drives the statement page through its DOM against a fake back office, checking both what appears
 * and which requests were sent. Each test starts with a logged-in player, no type chosen and the
 * page already mounted. It then sets the type in the shared store, assigns the next getStatement
 * response and triggers a search.
 */
import { act, cleanup, fireEvent, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { readSiteConfig } from "~/core/records/siteConfig";
import { useLoginState } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { refetchLater } from "~/money/delayedRefetch";
import { useStatementType } from "~/money/statementType";
import { fakeBackOffice } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { StatementPage } from "./StatementPage";

const office = fakeBackOffice();
const transactions = [{ trans_id: 7, amount: 5 }];

// Type 0 is "nothing selected". The stores outlive a single test, so a type chosen by one test
// would otherwise leak into the next.
beforeEach(() => {
  useLoginState.setState({ loggedIn: true });
  useStatementType.setState({ type: 0 });
  show(<StatementPage />);
});

const search = () => fireEvent.click(screen.getByText("Find"));

test("statement: requires a transaction type, shows an error message with Retry, and keeps the search text for a new period", async () => {
  search();
  expect(useDialogs.getState().dialogs[0]?.content).toMatchObject({ message: "ValidTransactionTypeError" });
  expect(office.requests("getStatement")).toEqual([]);

  useStatementType.setState({ type: 2 });
  office.responses.getStatement = { message: "Please choose days of the last three months.", data: {} };
  // Writing to the store bypasses chooseType, so hasSearched stays true and the error disappears
  // only because the type is no longer 0.
  await waitFor(() => expect(screen.queryByText("Please select valid Transaction Type")).toBeNull());
  search();
  await screen.findByText("Please choose days of the last three months.");
  office.responses.getStatement = { data: { total_credit: "1,150.50", transactions } };
  fireEvent.click(screen.getByText("Retry"));
  await screen.findByText("1,150.50");

  // Another period loads another list, but the search text stays.
  const findFilterField = () => screen.getByLabelText<HTMLInputElement>("Filter");
  fireEvent.change(findFilterField(), { target: { value: "7" } });
  // The list is unmounted once the period changes, so the filter text survives only because the
  // page itself holds it.
  fireEvent.click(screen.getByLabelText("DateRange"));
  fireEvent.click(await screen.findByText("yesterdayHint"));
  search();
  await waitFor(() => expect(findFilterField().value).toBe("7"));

  // The same period is requested again.
  office.responses.getStatement = { data: { total_credit: 0, transactions: [] } };
  search();
  await screen.findByText("statementError");
  // One request each for the failed search, Retry, yesterday and the repeated period. The last
  // shows that Find doesn't settle for the cached result.
  expect(office.requests("getStatement")).toHaveLength(4);
});

test("statement: if the template has only one transaction type, it is selected automatically", async () => {
  const config = readSiteConfig({ merchant: "tarvel" }, "https://office.example/");
  // The stored type is still 0, which this template doesn't offer, so the page falls back to its
  // first type.
  act(() => useSiteState.setState({ config }));
  office.responses.getStatement = { data: { total_credit: "1,150.50", transactions } };
  search();
  await screen.findByText("1,150.50");
});

test("statement: searches automatically if the player comes to check a payment", async () => {
  // searchOnOpen is read on mount, so the page from beforeEach has to go first.
  cleanup();
  office.responses.getStatement = { data: { total_credit: "1,150.50", transactions } };
  useStatementType.setState({ type: 2, searchOnOpen: true });
  show(<StatementPage />);
  await screen.findByText("1,150.50");
  expect(office.requests("getStatement")).toHaveLength(1);
});

test("refetches the statement after a payment only if a transaction type is selected", async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  act(refetchLater);
  search();
  await act(() => vi.advanceTimersByTimeAsync(16_000));
  expect(office.requests("getStatement")).toEqual([]);

  // The earlier click left hasSearched true, so the missing type was all that held the refetch
  // back.
  act(() => useStatementType.setState({ type: 2 }));
  await act(() => vi.advanceTimersByTimeAsync(45_000));
  expect(office.requests("getStatement")).toHaveLength(1);
});
