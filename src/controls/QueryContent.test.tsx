import { QueryClient, QueryClientProvider, useQuery } from "@tanstack/react-query";
import { act, fireEvent, render, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { RequestError } from "~/core/api/errors";
import { QueryContent } from "./QueryContent";

let settle: (answer: string[] | Error) => void;
const ask = () =>
  new Promise<string[]>((resolve, reject) => {
    settle = (answer) => (answer instanceof Error ? reject(answer) : resolve(answer));
  });

function Games() {
  const games = useQuery({ queryKey: ["games"], queryFn: ask });
  return (
    <QueryContent query={games} empty="No games">
      {(names) => names.map((name) => <p key={name}>{name}</p>)}
    </QueryContent>
  );
}

test("a list loads, fails, comes at the second try, stays through a failed refresh, and empties until it fails", async () => {
  const client = new QueryClient({ defaultOptions: { queries: { retry: false } } });
  const answer = (what: string[] | Error) => act(async () => settle(what));
  const refresh = () => act(async () => void client.refetchQueries());

  render(
    <QueryClientProvider client={client}>
      <Games />
    </QueryClientProvider>,
  );
  screen.getByRole("status", { name: "Loading" });

  await answer(new RequestError("Closed for an hour"));
  await screen.findByText("Closed for an hour");
  expect(screen.queryByRole("status")).toBeNull();

  fireEvent.click(screen.getByRole("button", { name: "Retry" }));
  await answer(["Chess"]);
  await screen.findByText("Chess");
  expect(screen.queryByRole("alert")).toBeNull();

  await refresh();
  await answer(new RequestError("Out of order"));
  await screen.findByText("Chess");
  await screen.findByText("Out of order");

  await refresh();
  await answer([]);
  await screen.findByText("No games");
  expect(screen.queryByRole("alert")).toBeNull();

  await refresh();
  await answer(new RequestError("Out of order"));
  await screen.findByText("Out of order");
  expect(screen.queryByText("No games")).toBeNull();
});
