/*
 * Drives `QueryContent` through a real query client whose fetches stay pending until the test
 * settles them. Each step first starts a fetch, by mounting, Retry or `refresh`, and then ends it
 * with `respond`. The steps build on each other, because the cached result of one is the starting
 * point of the next.
 */
import { QueryClient, QueryClientProvider, useQuery } from "@tanstack/react-query";
import { act, fireEvent, render, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { RequestError } from "~/core/api/errors";
import { QueryContent } from "./QueryContent";

let settle: (result: string[] | Error) => void;
const fetchGames = () =>
  new Promise<string[]>((resolve, reject) => {
    // Every fetch replaces `settle`, so it ends the latest one. Calling it before a new fetch has
    // started would have no effect on that fetch.
    settle = (result) => (result instanceof Error ? reject(result) : resolve(result));
  });

function Games() {
  const games = useQuery({ queryKey: ["games"], queryFn: fetchGames });
  return (
    <QueryContent query={games} empty="No games">
      {(names) => names.map((name) => <p key={name}>{name}</p>)}
    </QueryContent>
  );
}

test("shows a query's loading state, error, data or empty message; if a refetch fails, data stays, but the empty message doesn't", async () => {
  // With the default retries, a rejected fetch would be repeated after a delay instead of showing
  // its error at once.
  const client = new QueryClient({ defaultOptions: { queries: { retry: false } } });
  const respond = (result: string[] | Error) => act(async () => settle(result));
  // `void` drops the promise of the refetch. Awaiting it would hang, because it settles only after
  // the later `respond`.
  const refresh = () => act(async () => void client.refetchQueries());

  render(
    <QueryClientProvider client={client}>
      <Games />
    </QueryClientProvider>,
  );
  screen.getByRole("status", { name: "Loading" });

  await respond(new RequestError("Closed for an hour"));
  await screen.findByText("Closed for an hour");
  expect(screen.queryByRole("status")).toBeNull();

  fireEvent.click(screen.getByRole("button", { name: "Retry" }));
  await respond(["Chess"]);
  await screen.findByText("Chess");
  expect(screen.queryByRole("alert")).toBeNull();

  await refresh();
  await respond(new RequestError("Out of order"));
  await screen.findByText("Chess");
  await screen.findByText("Out of order");

  await refresh();
  await respond([]);
  await screen.findByText("No games");
  expect(screen.queryByRole("alert")).toBeNull();

  await refresh();
  await respond(new RequestError("Out of order"));
  await screen.findByText("Out of order");
  // The cached data is still the empty list here, so the message is gone because of the error and
  // not for lack of data.
  expect(screen.queryByText("No games")).toBeNull();
});
