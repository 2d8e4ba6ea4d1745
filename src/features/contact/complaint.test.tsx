/*
 * Tests the complaint form against a fake back office, from filling in the fields to the request
 * and the dialog that follows. The helpers find fields by label, and `submitComplaint` returns the
 * bodies of all requests sent, so one comparison checks both their number and their content. Each
 * test starts as a guest, and the tests about a profile log in themselves.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { Activity, useState } from "react";
import { beforeEach, expect, test } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { clearPlayer, startSession } from "~/core/session";
import { fakeBackOffice, webPage } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { ComplaintForm } from "./ComplaintForm";

/**
 * Default answers by endpoint, for a submission that succeeds. Single tests replace an entry
 * before they open the form.
 */
const office = fakeBackOffice({
  "captcha-image-form": { data: "data:image/png;base64,AA" },
  checkFormCaptcha: true,
  "submit-complainform": { s: "S", m: "Thank you." },
});

beforeEach(clearPlayer);

const labels = {
  name: "ComplaintFormUsername",
  email: "ComplaintFormEmail",
  subject: "ComplaintFormSubject",
  message: "ComplaintFormMessage",
  captcha: "CaptchaHint",
};
const findField = (of: keyof typeof labels) => screen.getByLabelText<HTMLInputElement>(labels[of]);
const fillField = (of: keyof typeof labels, value: string) =>
  fireEvent.change(findField(of), { target: { value } });
/**
 * Returns the values in the order of `labels`: name, e-mail, subject, message, captcha.
 */
const readValues = () => Object.keys(labels).map((name) => findField(name as keyof typeof labels).value);

const openForm = async () => {
  show(<ComplaintForm />);
  // The captcha picture arrives with a response of its own, so the form isn't complete right after
  // rendering.
  await waitFor(() => expect(document.querySelector("form img")).not.toBeNull());
};
const submitComplaint = async () => {
  fillField("subject", "Slow");
  fillField("message", "One line\nand another");
  fillField("captcha", "1234");
  const submit = screen.getByRole("button", { name: "Submit" });
  fireEvent.click(submit);
  // The second tap follows before any response can arrive. Every test that submits therefore also
  // covers the double tap.
  fireEvent.click(submit);
  // Waits for the result, and fails if the two taps lead to two dialogs.
  await waitFor(() => expect(useDialogs.getState().dialogs).toHaveLength(1));
  return office.requests("submit-complainform").map(({ json }) => json);
};

test("complaint: a double tap by a guest sends one request, and the form is cleared", async () => {
  await openForm();
  fillField("name", "Budi");
  fillField("email", "a+b@mail.online");
  expect(await submitComplaint()).toEqual([
    {
      complaint_name: "Budi",
      complaint_email: "a+b@mail.online",
      complaint_subject: "Slow",
      complaint_message: "One line\nand another",
      captcha: "1234",
    },
  ]);
  expect(readValues()).toEqual(["", "", "", "", ""]);
});

/**
 * `Activity` keeps the state of hidden children but cleans up their effects, so the form is hidden
 * here without being unmounted.
 */
function HideablePage() {
  const [shown, setShown] = useState(true);
  return (
    <>
      <button type="button" onClick={() => setShown(!shown)}>
        Elsewhere
      </button>
      <Activity mode={shown ? "visible" : "hidden"}>
        <ComplaintForm />
      </Activity>
    </>
  );
}

test("complaint: a form that was hidden keeps its texts, but not the captcha code", async () => {
  show(<HideablePage />);
  fillField("subject", "Slow");
  fillField("captcha", "1234");
  fireEvent.click(screen.getByText("Elsewhere"));
  // The first click hides the form and this one shows it again.
  fireEvent.click(screen.getByText("Elsewhere"));
  expect(readValues()).toEqual(["", "", "Slow", "", ""]);
});

test("complaint: every invalid field shows an error, and the first one is focused", async () => {
  await openForm();
  // A filled but invalid field must get another error than the empty ones.
  fillField("email", "nobody");
  fireEvent.click(screen.getByRole("button", { name: "Submit" }));
  await waitFor(() => expect(document.activeElement).toBe(findField("name")));
  // Errors come in document order, which matches the order of the fields. The name is the first
  // invalid one and therefore gets the focus.
  expect([...document.querySelectorAll("[id$=-error]")].map(({ textContent }) => textContent)).toEqual([
    "This field is required.",
    "Please enter a valid E-mail id",
    "This field is required.",
    "This field is required.",
    "ErrorCaptchaRequired",
  ]);
  // Invalid input must be stopped in the client, before any request.
  expect(office.requests("submit-complainform")).toEqual([]);
});

test.each([
  ["the e-mail address of the player's profile can't be edited", "not an address", true],
  ["the player has to enter an e-mail address if their profile has none", undefined, false],
])("complaint: %s", async (_, email, locked) => {
  office.responses.profile = { data: { User: { user_name: "demo", email } } };
  startSession();
  await openForm();
  // The profile is loaded after the form opens, so the name shows when its values have arrived.
  await waitFor(() => expect(findField("name").value).toBe("demo"));
  expect([findField("name").disabled, findField("email").disabled]).toEqual([true, locked]);
  if (!locked) fillField("email", "demo@mail.example");
  const [sent] = await submitComplaint();
  expect(sent).toMatchObject({ complaint_name: "demo", complaint_email: email ?? "demo@mail.example" });
  // Clearing goes back to the profile's values, not to empty fields. An address typed by the
  // player is dropped.
  expect(readValues()).toEqual(["demo", email ?? "", "", "", ""]);
});

test.each([
  ["a refusal", { s: "f", m: "The captcha is wrong." }, "The captcha is wrong."],
  ["an HTML response", webPage(), "complaintOutcomeUnknown"],
  ["a response that only repeats the sent fields", { complaint_name: "Budi" }, "complaintOutcomeUnknown"],
])("complaint, after %s: keeps the texts, but not the captcha code", async (_, response, message) => {
  office.responses["submit-complainform"] = response;
  await openForm();
  fillField("name", "Budi");
  fillField("email", "budi@mail.example");
  await submitComplaint();
  expect(useDialogs.getState().dialogs[0]?.content).toMatchObject({ message });
  // The texts stay for another attempt, but the captcha has to be solved again.
  expect(readValues()).toEqual(["Budi", "budi@mail.example", "Slow", "One line\nand another", ""]);
});
