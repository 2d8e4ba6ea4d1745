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

beforeEach(() => {
  useLoginState.setState({ loggedIn: true });
  useStatementType.setState({ type: 0 });
  show(<StatementPage />);
});

const find = () => fireEvent.click(screen.getByText("Find"));

test("a refusal shows its words and can be tried again; what came belongs to its type", async () => {
  find();
  expect(useDialogs.getState().dialogs[0]?.content).toMatchObject({ message: "ValidTransactionTypeError" });
  expect(office.requests("getStatement")).toEqual([]);

  useStatementType.setState({ type: 2 });
  office.answers.getStatement = { message: "Please choose days of the last three months.", data: {} };
  await waitFor(() => expect(screen.queryByText("Please select valid Transaction Type")).toBeNull());
  find();
  await screen.findByText("Please choose days of the last three months.");
  office.answers.getStatement = { data: { total_credit: "1,150.50", transactions } };
  fireEvent.click(screen.getByText("Retry"));
  await screen.findByText("1,150.50");

  // Another period brings another list, and leaves what was typed.
  const filter = () => screen.getByLabelText<HTMLInputElement>("Filter");
  fireEvent.change(filter(), { target: { value: "7" } });
  fireEvent.click(screen.getByLabelText("DateRange"));
  fireEvent.click(await screen.findByText("yesterdayHint"));
  find();
  await waitFor(() => expect(filter().value).toBe("7"));

  // The same period is asked for anew.
  office.answers.getStatement = { data: { total_credit: 0, transactions: [] } };
  find();
  await screen.findByText("statementError");
  expect(office.requests("getStatement")).toHaveLength(4);
});

test("where there is one kind of statement nobody has to choose it", async () => {
  const config = readSiteConfig({ merchant: "tarvel" }, "https://office.example/");
  act(() => useSiteState.setState({ config }));
  office.answers.getStatement = { data: { total_credit: "1,150.50", transactions } };
  find();
  await screen.findByText("1,150.50");
});

test("who comes to see what became of his money needn't search for it", async () => {
  cleanup();
  office.answers.getStatement = { data: { total_credit: "1,150.50", transactions } };
  useStatementType.setState({ type: 2, foundAtOnce: true });
  show(<StatementPage />);
  await screen.findByText("1,150.50");
  expect(office.requests("getStatement")).toHaveLength(1);
});

test("refetches the statement after a payment only if a transaction type is selected", async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  act(refetchLater);
  find();
  await act(() => vi.advanceTimersByTimeAsync(16_000));
  expect(office.requests("getStatement")).toEqual([]);

  act(() => useStatementType.setState({ type: 2 }));
  await act(() => vi.advanceTimersByTimeAsync(45_000));
  expect(office.requests("getStatement")).toHaveLength(1);
});
