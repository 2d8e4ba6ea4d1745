import { act, fireEvent, renderHook, screen, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { useNavigationState } from "~/core/navigationState";
import { onSessionEnd, startSession } from "~/core/session";
import { fakeBackOffice, withStatus } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { LogoutButton } from "./LogoutButton";

const office = fakeBackOffice();

const sent = () => new Promise(() => {});
/** The balance is asked for, until the session ends. */
const answered = () => new Promise<void>(onSessionEnd);

test.each([
  ["with nothing on its way", {}, undefined, []],
  ["with money on its way", {}, sent, ["moneyCutShort"]],
  ["with money that only waits for the new balance", {}, answered, []],
  ["that the site refuses", withStatus(500), sent, ["Unable to Logout..."]],
  ["at a site that has gone", withStatus(410), sent, []],
])("a logout %s", async (_, answer, moneyOnItsWay, said) => {
  useDialogs.setState({ dialogs: [] });
  useNavigationState.setState({ goneNotice: undefined });
  office.answers.logout = answer;
  startSession();
  const { result } = renderHook(() => useSiteMutation("withdrawal"));
  if (moneyOnItsWay) await act(async () => void result.current[1](moneyOnItsWay));
  show(<LogoutButton />);
  const button = screen.getByRole("button");
  fireEvent.click(button);
  await waitFor(() => expect(button.getAttribute("aria-busy")).toBe("false"));
  expect(useDialogs.getState().dialogs.map(({ content }) => content)).toMatchObject(
    said.map((message) => ({ message })),
  );
});
