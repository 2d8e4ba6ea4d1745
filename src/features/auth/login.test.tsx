import { fireEvent, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { useToast } from "~/controls/toast";
import { useNavigationState } from "~/core/navigationState";
import { readCommonViewData } from "~/core/records/commonViewData";
import { isLoggedIn } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { fakeBackOffice, withStatus } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { LoginPanel } from "./LoginPanel";

const office = fakeBackOffice();

beforeEach(() => {
  useToast.setState({ toast: undefined });
  useSiteState.setState({
    common: readCommonViewData({ website_settings: {} }),
  });
  show(<LoginPanel />);
});

const logIn = (userName: string, password: string) => {
  fireEvent.change(screen.getByLabelText("username"), { target: { value: userName } });
  fireEvent.change(screen.getByLabelText("password"), { target: { value: password } });
  const button = screen.getByRole("button", { name: "login" });
  fireEvent.click(button);
  fireEvent.click(button);
};

test("login: a double tap sends one request; after a failure, the fields keep their values", async () => {
  logIn("Budi Santoso", "demo1234");
  await screen.findByText("LoginError");
  // Spaces are removed from the user name, as in the registration form.
  expect(office.requests("login").map(({ form }) => form?.user_name)).toEqual(["BudiSantoso"]);
  expect(screen.getByLabelText<HTMLInputElement>("password").value).toBe("demo1234");
  expect(screen.getByRole<HTMLButtonElement>("button", { name: "login" }).disabled).toBe(false);
});

test("login: an empty password shows an error and sends no request", () => {
  logIn("abc", "");
  expect(useToast.getState().toast?.text).toBe("PasswordValidationError");
  expect(document.activeElement).toBe(screen.getByLabelText("password"));
  expect(office.requests()).toEqual([]);
});

test("PIN step: after a failed logout and a wrong PIN, the player is still not logged in", async () => {
  Object.assign(office.responses, {
    login: { s: "s", action: "validate-pin" },
    logout: withStatus(500, { message: "Server Error" }),
    "validate-pin": { s: "f", m: "This PIN is wrong." },
  });
  logIn("pinenter", "demo1234");
  fireEvent.click(await screen.findByRole("button", { name: "Logout" }));
  await waitFor(() => expect(useDialogs.getState().dialogs).toHaveLength(1));
  expect(isLoggedIn()).toBe(false);

  for (const digit of "2468") fireEvent.click(screen.getByRole("button", { name: digit }));
  fireEvent.click(screen.getByRole("button", { name: "SubmitHint" }));
  expect(office.requests("validate-pin")).toHaveLength(0);
  for (const key of ["1", "0", "Backspace", "1", "1"]) fireEvent.keyDown(document.body, { key });
  fireEvent.keyDown(document.body, { key: "Enter" });
  await screen.findByText("This PIN is wrong.");
  expect(Object.values(office.requests("validate-pin")[0]?.form ?? {}).join("")).toBe("246811");
  expect([isLoggedIn(), useNavigationState.getState().pageKey]).toEqual([false, "Home"]);
});
