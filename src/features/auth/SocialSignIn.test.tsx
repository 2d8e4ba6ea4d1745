import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { readCommonViewData } from "~/core/records/commonViewData";
import { abortPendingReads, clearPlayer, startSession } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { type Identity, signInWithGoogle } from "~/platform/socialSignIn";
import { fakeBackOffice } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { LoginPanel } from "./LoginPanel";

vi.mock(import("~/platform/socialSignIn"), async (original) => ({
  ...(await original()),
  prepareSignIn: vi.fn(),
  signInWithGoogle: vi.fn(),
}));

const office = fakeBackOffice({ authViaIdp: { s: "f", m: "Not known here" } });

test("Google sign-in: opens again after a second tap, and ignores an account chosen after the session has changed", async () => {
  useSiteState.setState({ common: readCommonViewData({ website_settings: { social_login: true } }) });
  const choices: ((identity?: Identity) => void)[] = [];
  vi.mocked(signInWithGoogle).mockImplementation(() => new Promise((choose) => choices.push(choose)));
  const createIdentity = (uid: string) => ({ uid, idToken: "T", provider: { id: "google.com", uid } });
  show(<LoginPanel />);
  const google = screen.getByRole("button", { name: "Google" });
  fireEvent.click(google);
  fireEvent.click(google);
  expect(choices).toHaveLength(2);

  startSession();
  clearPlayer();
  choices[1]?.(createIdentity("forgotten"));
  fireEvent.click(google);
  // Simulates a refused password login, which aborts pending reads but doesn't change the session.
  abortPendingReads();
  choices[2]?.(createIdentity("wanted"));
  await screen.findByText("Not known here");
  expect(office.requests("authViaIdp").map(({ json }) => json)).toMatchObject([{ idp: { uid: "wanted" } }]);
});
