import { QueryClientProvider } from "@tanstack/react-query";
import { fireEvent, render, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { useToast } from "~/controls/toast";
import { queryClient } from "~/core/api/queryClient";
import { useNavigationState } from "~/core/navigationState";
import { readCommonViewData } from "~/core/records/commonViewData";
import { readSiteConfig } from "~/core/records/siteConfig";
import { isLoggedIn } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { type HttpReply, sendRequest } from "~/platform/http";
import { LoginPanel } from "./LoginPanel";

vi.mock("~/platform/http", () => ({ sendRequest: vi.fn() }));
const sent = vi.mocked(sendRequest);
const sentTo = (path: string) => sent.mock.calls.filter(([{ address }]) => address.endsWith(path));

/** By path; what isn't named never reaches the site. */
const answers = (byPath: Record<string, () => Promise<HttpReply> | HttpReply>) =>
  sent.mockImplementation(async ({ address }) => {
    const path = address.split("/").at(-1) ?? "";
    if (path === "ajaxCSRFToken") return json({ data: "token" });
    const answer = byPath[path];
    if (!answer) throw new TypeError("offline");
    return answer();
  });
const json = (body: unknown, status = 200) => ({ status, body: JSON.stringify(body) });

beforeEach(() => {
  sent.mockReset();
  useToast.setState({ toast: undefined });
  useSiteState.setState({
    config: readSiteConfig({}, "https://office.example/"),
    common: readCommonViewData({ website_settings: {} }),
  });
  render(
    <QueryClientProvider client={queryClient}>
      <LoginPanel />
    </QueryClientProvider>,
  );
});

const logIn = (userName: string, password: string) => {
  fireEvent.change(screen.getByLabelText("username"), { target: { value: userName } });
  fireEvent.change(screen.getByLabelText("password"), { target: { value: password } });
  const button = screen.getByRole("button", { name: "login" });
  fireEvent.click(button);
  fireEvent.click(button);
};

test("two quick taps send once; a failure says so, keeps the texts and frees the button", async () => {
  answers({});
  logIn("demo", "demo1234");
  await screen.findByText("LoginError");
  expect(sentTo("login")).toHaveLength(1);
  expect(screen.getByLabelText<HTMLInputElement>("password").value).toBe("demo1234");
  expect(screen.getByRole<HTMLButtonElement>("button", { name: "login" }).disabled).toBe(false);
});

test("an empty field is told and sends nothing", () => {
  answers({});
  logIn("abc", "");
  expect(useToast.getState().toast?.text).toBe("PasswordValidationError");
  expect(document.activeElement).toBe(screen.getByLabelText("password"));
  expect(sent).not.toHaveBeenCalled();
});

test("a refused logout on the PIN pad leaves the player outside", async () => {
  answers({
    login: () => json({ s: "s", action: "validate-pin" }),
    logout: () => json({ message: "Server Error" }, 500),
    "validate-pin": () => json({ s: "f", m: "This PIN is wrong." }),
  });
  logIn("pinenter", "demo1234");
  fireEvent.click(await screen.findByRole("button", { name: "Logout" }));
  await waitFor(() => expect(useDialogs.getState().dialogs).toHaveLength(1));
  expect(isLoggedIn()).toBe(false);

  for (const digit of "2468") fireEvent.click(screen.getByRole("button", { name: digit }));
  fireEvent.click(screen.getByRole("button", { name: "SubmitHint" }));
  expect(sentTo("validate-pin")).toHaveLength(0);
  for (const key of ["1", "0", "Backspace", "1", "1"]) fireEvent.keyDown(document.body, { key });
  fireEvent.keyDown(document.body, { key: "Enter" });
  await screen.findByText("This PIN is wrong.");
  expect(Object.values(sentTo("validate-pin")[0]?.[0].form ?? {}).join("")).toBe("246811");
  expect([isLoggedIn(), useNavigationState.getState().pageKey]).toEqual([false, "Home"]);
});
