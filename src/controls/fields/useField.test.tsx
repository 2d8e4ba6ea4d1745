/*
 * Tests a user name field whose availability check ends only when a test says so. The fake back
 * office leaves each request open and files its `respond` and `fail` functions in `pendingChecks`
 * under the requested name. This lets the tests type, send the form or reorder responses while a
 * check is still running. A refusal has to stop the submission, but a check that ends without an
 * answer must not.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { freeUserName } from "~/core/availability";
import { newUserNameError } from "~/core/fieldRules";
import { abortPendingReads } from "~/core/session";
import type { HttpRequest } from "~/platform/http";
import { fakeBackOffice } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { TextField } from "./TextField";
import { useTextField } from "./useField";
import { useSubmission } from "./useSubmission";

const office = fakeBackOffice();

/** User name → functions that end its availability check. */
const pendingChecks = new Map<string, { respond: (body: unknown) => void; fail: () => void }>();
const submitted = vi.fn(async () => {});

function Form() {
  const userName = useTextField({ rule: newUserNameError, availability: freeUserName });
  const [, submit] = useSubmission();
  return (
    <>
      <TextField {...userName.props} label="Name" />
      <button type="button" onClick={() => submit([userName], submitted)}>
        Send
      </button>
    </>
  );
}

// The map has to be empty before each test, because `waitForCheck` takes the presence of a name as
// proof that its request has arrived.
beforeEach(() => {
  pendingChecks.clear();
  submitted.mockClear();
  office.responses.checkUserNameAvailability = ({ form }: HttpRequest) =>
    new Promise((respond, reject) =>
      pendingChecks.set(String(form?.user_name), { respond, fail: () => reject(new TypeError("offline")) }),
    );
  show(<Form />);
});

const field = () => screen.getByLabelText<HTMLInputElement>("Name");
const type = (text: string) => fireEvent.change(field(), { target: { value: text } });
const waitForCheck = (name: string) => waitFor(() => expect(pendingChecks.has(name)).toBe(true));

test("a user name is checked after a pause in typing, and a late response for a previous name is ignored", async () => {
  type("short");
  type("tobira");
  type("tobiraqe");
  await waitForCheck("tobiraqe");
  type("tobiraqe7");
  await waitForCheck("tobiraqe7");
  // The responses arrive in reverse order: the refusal of "tobiraqe" comes last, when the field
  // already contains "tobiraqe7".
  await act(async () => {
    pendingChecks.get("tobiraqe7")?.respond(true);
    pendingChecks.get("tobiraqe")?.respond("This name is taken.");
  });
  expect([...pendingChecks.keys()]).toEqual(["tobiraqe", "tobiraqe7"]);
  expect(field().getAttribute("aria-invalid")).toBe("false");
});

test("the form waits for the availability check; if the name is taken, the form isn't sent, and the field gets the focus", async () => {
  type("tobiraqe7");
  // `fireEvent.click` doesn't move the focus, and focusing an element that already has it fires no
  // event. The single event expected below therefore requires that the field loses the focus and
  // gets it back. The listener is added after this call, so that this first focus isn't counted.
  field().focus();
  const onFocus = vi.fn();
  field().addEventListener("focus", onFocus);
  fireEvent.click(screen.getByText("Send"));
  await waitForCheck("tobiraqe7");
  expect(submitted).not.toHaveBeenCalled();
  await act(async () => pendingChecks.get("tobiraqe7")?.respond("This name is taken."));
  await screen.findByText("This name is taken.");
  await waitFor(() => expect(onFocus).toHaveBeenCalledOnce());
  expect(submitted).not.toHaveBeenCalled();
});

test.each([
  ["fails", () => pendingChecks.get("tobiraqe7")?.fail()],
  ["times out", () => vi.advanceTimersByTimeAsync(5_000)],
  ["is aborted", abortPendingReads],
])("sends the form if the availability check %s, and doesn't repeat the check", async (_, endCheck) => {
  // The fake clock also advances with real time, so the pause after typing still ends by itself,
  // while the timeout can be skipped.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  type("tobiraqe7");
  fireEvent.click(screen.getByText("Send"));
  await waitForCheck("tobiraqe7");
  await act(async () => void (await endCheck()));
  await waitFor(() => expect(submitted).toHaveBeenCalledOnce());
  // The field and `validate` use the same query, so they have to share one request, even after it
  // has failed.
  expect(office.requests("checkUserNameAvailability")).toHaveLength(1);
});
