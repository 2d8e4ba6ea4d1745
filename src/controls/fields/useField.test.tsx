import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { freeUserName } from "~/core/availability";
import { newUserNameFault } from "~/core/fieldRules";
import { abortPendingReads } from "~/core/session";
import type { HttpRequest } from "~/platform/http";
import { fakeBackOffice } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { TextField } from "./TextField";
import { useTextField } from "./useField";
import { useSubmission } from "./useSubmission";

const office = fakeBackOffice();

/** Name asked about → what answers it. */
const asked = new Map<string, { answer: (body: unknown) => void; fail: () => void }>();
const submitted = vi.fn(async () => {});

function Form() {
  const userName = useTextField({ rule: newUserNameFault, availability: freeUserName });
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

beforeEach(() => {
  asked.clear();
  submitted.mockClear();
  office.answers.checkUserNameAvailability = ({ form }: HttpRequest) =>
    new Promise((answer, reject) =>
      asked.set(String(form?.user_name), { answer, fail: () => reject(new TypeError("offline")) }),
    );
  show(<Form />);
});

const field = () => screen.getByLabelText<HTMLInputElement>("Name");
const type = (text: string) => fireEvent.change(field(), { target: { value: text } });
const question = (name: string) => waitFor(() => expect(asked.has(name)).toBe(true));

test("only the answer about the present text counts, and a text that is typed over is not asked about", async () => {
  type("short");
  type("tobira");
  type("tobiraqe");
  await question("tobiraqe");
  type("tobiraqe7");
  await question("tobiraqe7");
  await act(async () => {
    asked.get("tobiraqe7")?.answer(true);
    asked.get("tobiraqe")?.answer("This name is taken.");
  });
  expect([...asked.keys()]).toEqual(["tobiraqe", "tobiraqe7"]);
  expect(field().getAttribute("aria-invalid")).toBe("false");
});

test("a form waits for the answer, and brings the focus to the first field that is refused, though it was there", async () => {
  type("tobiraqe7");
  field().focus();
  const heard = vi.fn();
  field().addEventListener("focus", heard);
  fireEvent.click(screen.getByText("Send"));
  await question("tobiraqe7");
  expect(submitted).not.toHaveBeenCalled();
  await act(async () => asked.get("tobiraqe7")?.answer("This name is taken."));
  await screen.findByText("This name is taken.");
  await waitFor(() => expect(heard).toHaveBeenCalledOnce());
  expect(submitted).not.toHaveBeenCalled();
});

test.each([
  ["that fails", () => asked.get("tobiraqe7")?.fail()],
  ["without an answer", () => vi.advanceTimersByTimeAsync(5_000)],
  ["that is broken off", abortPendingReads],
])("a question %s holds nobody up, and isn't asked again", async (_, happens) => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  type("tobiraqe7");
  fireEvent.click(screen.getByText("Send"));
  await question("tobiraqe7");
  await act(async () => void (await happens()));
  await waitFor(() => expect(submitted).toHaveBeenCalledOnce());
  expect(office.requests("checkUserNameAvailability")).toHaveLength(1);
});
