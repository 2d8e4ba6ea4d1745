/*
 * Tests the inbox in two layers. The first tests call the reading, search and pager functions
 * directly with small records. The later ones render the whole page against a fake back office,
 * whose memo response is usually a function, so that a reload sees what an earlier action changed.
 * Dialogs are read from their store instead of the screen.
 */
import { act, fireEvent, screen, waitFor, within } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { pagerSteps } from "~/controls/pagerSteps";
import { clearPlayer, startSession } from "~/core/session";
import { fakeBackOffice, webPage } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { InboxMemo } from "./InboxMemo";
import { findMessages } from "./inboxPages";
import { readMemo, refreshInbox } from "./memo";

const office = fakeBackOffice();

test.each([
  ["one file", "slip.png", ["slip.png"]],
  ["two files", ["a.png", null, "b.pdf"], ["a.png", "b.pdf"]],
  ["no files", null, []],
  ["no files", "null", []],
])("inbox: reads %s if `attachments` is %j", (_, attachments, names) => {
  // The inbox comes as an object keyed by ID here and as a list in other tests, and both have to
  // be readable. Attachments are read alike for messages and announcements.
  const memo = readMemo({ inbox: { 7: { id: 7, attachments } }, sys_topics: [{ id: "8", attachments }] });
  expect([memo?.inbox[0]?.attachments, memo?.announcements[0]?.attachments]).toEqual([names, names]);
});

test.each([
  ["the unread count 5", "5", 5, 5],
  ['the unread count "5"', "5", "5", 5],
  ["no unread count", "unknown", undefined, undefined],
])(
  "inbox response with %s: the unread count is %s, or 0 if the inbox is empty",
  (_response, _count, inpox_msg_count, unread) => {
    expect(readMemo({ inbox: [{ id: 1 }], inpox_msg_count })?.unread).toBe(unread);
    // An empty inbox overrules the count, so 5 becomes 0, and so does a missing count.
    expect(readMemo({ inbox: [], inpox_msg_count })?.unread).toBe(0);
  },
);

test('announcements with the read status 2 or "2" count as read, others as unread', () => {
  const announcements = readMemo({
    sys_topics: ["2", 2, 1, null].map((read_status, id) => ({ id, read_status })),
  });
  expect(announcements?.announcements.map(({ read }) => read)).toEqual([true, true, false, false]);
});

test.each([
  [1, 0, "First off, Previous off, Next off, Last off"],
  [1, 1, "First off, Previous off, Next off, Last off"],
  [1, 3, "First off, Previous off, Next 2, Last 3"],
  [2, 3, "First 1, Previous 1, Next 3, Last 3"],
  [3, 3, "First 1, Previous 2, Next off, Last off"],
])("on page %i of %i, the pager's buttons lead to these pages: %s", (page, pages, targets) => {
  const { First, Previous, Next, Last } = pagerSteps(page, pages);
  // Rebuilt in a fixed order, so the comparison doesn't depend on the order in which `pagerSteps`
  // returns its keys.
  const steps = Object.entries({ First, Previous, Next, Last });
  expect(steps.map(([name, target]) => `${name} ${target ?? "off"}`).join(", ")).toBe(targets);
});

test("inbox search: finds visible text, but no HTML tags", () => {
  const { inbox } = readMemo({
    inbox: [
      { id: 1, subject: "Weekly News", content: "<table><tr><td>Cashback</td></tr></table>" },
      { id: 2, topic: "Deposit", recipient_name: "Budi" },
    ],
  }) ?? { inbox: [] };
  const findIds = (typed: string) => findMessages(inbox, typed).map(({ id }) => id);
  // Spaces around the search text and upper or lower case don't matter.
  expect(findIds("  NEWS ")).toEqual(["1"]);
  expect(findIds("cashback")).toEqual(["1"]);
  // "table" occurs only as a tag in the first message, so a match would mean that raw HTML is
  // searched.
  expect(findIds("table")).toEqual([]);
  expect(findIds("budi")).toEqual(["2"]);
  // A blank search text filters nothing.
  expect(findIds(" ")).toEqual(["1", "2"]);
});

const openInbox = async () => {
  // Shared by the two responses below: an action shortens this list, and the next memo request
  // returns what is left.
  let messages = Array.from({ length: 23 }, (_, index) => ({
    id: index + 1,
    subject: `Message ${index + 1}`,
  }));
  office.responses["api/ajaxCheckMsgs"] = { inboxCnt: 3 };
  office.responses.memo = () => ({ data: { inbox: messages, sys_topics: [], inpox_msg_count: 3 } });
  office.responses["update-memo-status"] = ({ form }: { form: Record<string, string> }) => {
    // Form values are strings, so the numeric IDs are converted before comparing.
    messages = messages.filter(({ id }) => !Object.values(form).includes(String(id)));
    return { s: "s", m: "Deleted." };
  };
  show(<InboxMemo />);
  await screen.findByText("Message 1");
};
/**
 * Selected rows have action buttons with the same names as the toolbar. The toolbar comes first in
 * the document, so index 0 is its button.
 */
const tap = (name: string) => fireEvent.click(screen.getAllByRole("button", { name })[0] as HTMLElement);
const toggleCheckbox = (name: string) => fireEvent.click(screen.getByRole("checkbox", { name }));
const readDialogMessages = () =>
  useDialogs.getState().dialogs.map(({ content }) => "message" in content && content.message);

beforeEach(() => {
  clearPlayer();
  startSession();
});

test("inbox: a double tap deletes the selected messages of the current page once, and the page stays open", async () => {
  await openInbox();
  // Selected on page 1 and then left behind, to show that the toolbar doesn't act on it from page
  // 2.
  toggleCheckbox("Message 1");
  tap("2");
  toggleCheckbox("Message 12");
  toggleCheckbox("Message 15");
  tap("delete");
  tap("delete");
  await waitFor(() => expect(screen.queryByText("Message 12")).toBeNull());
  expect(office.requests("update-memo-status").map(({ form }) => form)).toEqual([
    { type: "delete", mode: "1", "msg_id[0]": "12", "msg_id[1]": "15" },
  ]);
  expect(screen.getByRole("button", { current: "page" }).textContent).toBe("2");
  // Ten rows and the checkbox that selects all. The page has been filled up from the next one, and
  // nothing on it is selected.
  expect(screen.getAllByRole("checkbox", { checked: false })).toHaveLength(11);
  expect(readDialogMessages()).toEqual(["Deleted."]);
  // The success cleared the selection, so this tap only leads to the hint.
  tap("delete");
  expect(readDialogMessages()).toEqual(["Deleted.", "pleaseSelectMessage"]);
});

test.each([
  ["a refusal", { s: "f", m: "Not this one." }, "Not this one."],
  ["an HTML response", webPage(), "inboxOutcomeUnknown"],
])("marking a message as read: %s shows an error and keeps the selection", async (_, response, message) => {
  await openInbox();
  office.responses["update-memo-status"] = response;
  toggleCheckbox("Message 1");
  await act(async () => tap("punctuation"));
  await waitFor(() => expect(readDialogMessages()).toEqual([message]));
  // The first request loads the page. The second shows that the list is reloaded although the
  // action didn't succeed.
  await waitFor(() => expect(office.requests("memo")).toHaveLength(2));
  expect(screen.getByRole<HTMLInputElement>("checkbox", { name: "Message 1" }).checked).toBe(true);
});

test("inbox: a withdrawn message is shown as a row with only a checkbox", async () => {
  office.responses.memo = { data: { inbox: [{ id: 1, subject: "Old news", recp_status: "3" }] } };
  show(<InboxMemo />);
  await screen.findByRole("checkbox", { name: "Old news" });
  // The subject is only the checkbox's accessible name, which a search by text doesn't find.
  expect(screen.queryByText("Old news")).toBeNull();
});

test("inbox: shows a message that arrives while it is open", async () => {
  await openInbox();
  office.responses.memo = { data: { inbox: [{ id: 99, subject: "New" }], inpox_msg_count: 1 } };
  // Refetches from outside the component, as an incoming realtime notice does.
  act(refreshInbox);
  await screen.findByText("New");
  expect(screen.getByRole("tab", { name: "inbox (1)" })).toBeTruthy();
});

test.each([
  ["", { s: "s", count: 0 }],
  [", even if the response is HTML", webPage()],
])("several taps on an announcement mark it as read only once%s", async (_, response) => {
  await openInbox();
  let read_status = 1;
  // The page was opened without announcements, so "News" can only come from a later request. The
  // function reads `read_status` anew for each one.
  office.responses.memo = () => ({ data: { sys_topics: [{ id: 7, subject: "News", read_status }] } });
  office.responses["update-sys-memo-status"] = () => {
    // The status changes even if the response is HTML, so the client can only learn of it by
    // reloading.
    read_status = 2;
    return response;
  };
  fireEvent.click(screen.getByRole("tab", { name: "announcement (0)" }));
  const news = await screen.findByRole("button", { name: /News/ });
  // All three taps come before the first response, when the announcement still counts as unread.
  for (let taps = 0; taps < 3; taps++) fireEvent.click(news);
  // The count was 1 while "News" was unread, so 0 shows that the new status has arrived.
  await within(screen.getByRole("tablist")).findByText("announcement (0)");
  expect(office.requests("update-sys-memo-status").map(({ json }) => json)).toEqual([{ msg_id: "7" }]);
});
