/*
 * Plays through the referral application on the real page, with a fake back office answering the
 * requests. Each test starts on a freshly opened page; helpers verify the contact, fill in the
 * first step and open the terms. The tests then change the fake's responses to see how the page
 * handles missing input, an unknown outcome, a pending request and a player who is already a
 * referrer.
 */
import { cleanup, fireEvent, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { OpenDialogs } from "~/controls/dialogs/OpenDialogs";
import { queryClient } from "~/core/api/queryClient";
import { readCommonViewData } from "~/core/records/commonViewData";
import { useLoginState } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { fakeBackOffice, webPage } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { ReferralApplicationPage } from "./ReferralApplicationPage";

const picture = new File(["png"], "card.png");
// Vitest moves this call above the imports, so the factory may read `picture` only inside
// functions that run later.
vi.mock("~/platform/pictures", () => ({ pickPicture: async () => picture, toSmallPng: async () => picture }));

/**
 * `more` is spread last into `data`, so a test can add a record to the default reply or replace a
 * part of it.
 */
const applicationResponse = (more: object = {}) => ({
  data: {
    countryList: { ID: { name: "Indonesia", phone: "62" }, MY: { name: "Malaysia", phone: "60" } },
    userBanks: { a: { id: "acc1", provider_name: "Ocean Bank", acc_no: "12345678" } },
    ...more,
  },
});
const office = fakeBackOffice({
  profile: { data: { User: { user_name: "demo", first_name: "Demo", email: "d***@example.com" } } },
  "activate-referral": applicationResponse(),
  getOTP: { s: "s", m: "Sent", data: { otp_prefix: "KD4" } },
  // Accepts only the code 1234. The `success_code` in its reply has to turn up later as
  // `otp_success_code` in the submitted form.
  verifyOTP: ({ json }: { json?: unknown }) =>
    (json as { otp: string }).otp === "1234"
      ? { s: "s", m: "Proven", data: { success_code: "yes" } }
      : { s: "f", m: "Wrong code" },
});

const tap = (name: string) => fireEvent.click(screen.getByRole("button", { name }));
const changeText = (label: string, value: string) =>
  fireEvent.change(screen.getByLabelText(label), { target: { value } });
/** "Send OTP" and "Verify" stay busy for a moment after the response. */
const waitUntilEnabled = (name: string) =>
  waitFor(() => expect(screen.getByRole("button", { name })).toHaveProperty("disabled", false));
/**
 * The order matters: the label of the code box contains the prefix KD4, which arrives with the
 * reply to "Send OTP".
 */
const verifyContact = async () => {
  tap("Send OTP");
  await screen.findByText("Sent");
  await waitUntilEnabled("Send OTP");
  // The label can match more than the box itself, so anything that isn't an input is dropped.
  const [box] = screen.getAllByLabelText("Code with prefix - KD4").filter((found) => found.matches("input"));
  fireEvent.change(box as Element, { target: { value: "1234" } });
  tap("Verify");
  await screen.findByText("Proven");
  await waitUntilEnabled("Verify");
};
/** Fills in the first step and opens the terms. */
const fillInForm = async () => {
  await screen.findByText("Send OTP");
  await verifyContact();
  tap("IC / Passport: chooseFile");
  await screen.findByText("card.png");
  fireEvent.click(screen.getByRole("combobox", { name: "Bank" }));
  fireEvent.click(await screen.findByRole("option", { name: "Ocean Bank 12345678" }));
  // Both steps have a "Submit" button. Waiting for the heading of the terms ensures that the next
  // tap reaches the second one.
  tap("Submit");
  await screen.findByText("General Referral Terms and Conditions");
  await waitUntilEnabled("Submit");
};
/**
 * `querySelectorAll` returns elements in document order, so comparing this list also checks the
 * order of the errors.
 */
const readErrorTexts = () =>
  [...document.querySelectorAll("[id$=-error]")].map(({ textContent }) => textContent);

const openPage = () =>
  show(
    <>
      <ReferralApplicationPage />
      <OpenDialogs />
    </>,
  );

// The stores are global and outlive a test, so a dialog left open would show up in the next one.
// The page opens last, to find the state in place on its first render.
beforeEach(() => {
  useLoginState.setState({ loggedIn: true });
  useDialogs.setState({ dialogs: [] });
  useSiteState.setState({ common: readCommonViewData({ website_settings: { has_otp_refferal: "0" } }) });
  openPage();
});

test("referral application: shows all errors in order, and requires a new code after a change of the contact", async () => {
  await screen.findByText("Send OTP");
  tap("Submit");
  const all = [
    "Verification process must be done",
    "Bank not selected",
    "IC / Passport file must be selected",
  ];
  await waitFor(() => expect(readErrorTexts()).toEqual(all));
  await verifyContact();
  // Verifying the contact removes its own error and leaves the other two standing.
  expect(readErrorTexts()).toEqual(all.slice(1));
  // A new address discards the earlier proof, so the first error has to come back on the next
  // submit.
  changeText("EmailAddress", "other@example.com");
  tap("Submit");
  await waitFor(() => expect(readErrorTexts()).toEqual(all));
  expect(office.requests("submit_activation_referral")).toEqual([]);
});

test("referral application: keeps the entered data after an unknown outcome, until the site reports that it is in progress", async () => {
  await fillInForm();
  tap("Submit");
  await screen.findByText("Confirmation of Terms & Conditions is required");
  expect(office.requests("submit_activation_referral")).toEqual([]);

  // A web page instead of the expected reply doesn't tell whether the application was stored.
  office.responses.submit_activation_referral = webPage();
  fireEvent.click(screen.getByRole("checkbox"));
  // The second tap happens while the first request is still pending. The expected list below holds
  // a single request, so the tap must have no effect.
  tap("Submit");
  tap("Submit");
  await screen.findByText("applicationOutcomeUnknown");
  // The masked address is sent just as the profile gave it, and `bank_name` carries the account's
  // id "acc1", not the name of the bank.
  expect(office.requests("submit_activation_referral").map(({ form }) => form)).toEqual([
    {
      ...{ type: "email", email: "d***@example.com", otp_success_code: "yes" },
      ...{ bank_name: "acc1", method: "5", name: "Demo", terms: "on", user_identification: picture },
    },
  ]);
  tap("OK");
  fireEvent.keyDown(document.body, { key: "Escape" });
  expect(await screen.findByText("card.png")).toBeTruthy();

  // A latest record with status 1 counts as waiting, so the refetch replaces the form with the
  // notice.
  office.responses["activate-referral"] = applicationResponse({ latest_activate_record: { status: 1 } });
  void queryClient.invalidateQueries();
  expect(await screen.findByText("referralInprogress")).toBeTruthy();
});

test("referral application: a form that is reopened while its request is pending waits for the response", async () => {
  // Does nothing until the fake back office handles the submission and puts the promise's resolver
  // here. The test can therefore hold the reply back for as long as it needs.
  let respond = (_: unknown) => {};
  office.responses.submit_activation_referral = () => new Promise((resolve) => (respond = resolve));
  await fillInForm();
  fireEvent.click(screen.getByRole("checkbox"));
  tap("Submit");
  await waitFor(() => expect(office.requests("submit_activation_referral")).toHaveLength(1));
  // Unmounts the page without ending the request, as if the player had left in the meantime.
  cleanup();

  openPage();
  // Once no query is loading, the missing form can only be due to the pending submission.
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  expect(screen.queryByText("Send OTP")).toBeNull();
  respond({ status: "failed", msg: "Unreadable picture" });
  expect(await screen.findByText("Unreadable picture")).toBeTruthy();
  expect(await screen.findByText("Send OTP")).toBeTruthy();
});

test("referral application: a player who is already a referrer sees no form", async () => {
  // The form has to be visible first, so that its disappearance is caused by the new profile
  // alone. The application's response stays the same.
  await screen.findByText("Send OTP");
  office.responses.profile = { data: { User: { user_name: "demo" }, is_activated_referral: true } };
  void queryClient.invalidateQueries();
  expect(await screen.findByText("referralApproved")).toBeTruthy();
  expect(screen.queryByText("Send OTP")).toBeNull();
});
