/*
 * Tests the information page through its rendered output, and the reader of bank records directly.
 * The page tests drive it by setting the selection state or by clicking, then inspect the question
 * buttons. Each test starts from the initial selection with the English texts loaded, since the
 * stores are shared by all tests of the file.
 */
import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";
import { type SelectionState, useSelectionState } from "~/core/selectionState";
import { chooseLanguage, loadTexts } from "~/core/texts/language";
import { t, useTextTable } from "~/core/texts/texts";
import { show } from "~/testing/show";
import { readBankOption } from "./bankOptions";
import { InfoPage } from "./InfoPage";

beforeEach(async () => {
  // `true` replaces the whole state instead of merging, so nothing that an earlier test selected
  // remains.
  useSelectionState.setState(useSelectionState.getInitialState(), true);
  await chooseLanguage("English");
  await Promise.all([loadTexts("pages"), loadTexts("guides")]);
});

/** Renders everything again after a change of language, like the real client. */
function Client() {
  useTextTable();
  return <InfoPage />;
}

/**
 * Clears the open question first, as the page itself does on a switch. A choice that contains
 * `faqItemIndex` overrides this.
 */
const select = (choice: Partial<SelectionState>) =>
  act(() => useSelectionState.setState({ faqItemIndex: undefined, ...choice }));

/**
 * Matches only the questions: the heading of the terms is an h2 as well, but has no button.
 */
const findQuestions = () => document.querySelectorAll<HTMLElement>("h2 button");

test("information page: all sections, answers and guides have translations, and so have the buttons that they mention", () => {
  const missing = new Set<string>();
  // Stands in for the text table and records each key that is looked up without a result. `void`
  // makes the lookup still return `undefined`, as it would without the proxy.
  const guides = new Proxy(useTextTable.getState().guides ?? {}, {
    get: (texts, key: string) => texts[key] ?? void missing.add(key),
  });
  useTextTable.setState({ guides });
  show(<Client />);
  // Each click closes the previous answer, but every answer has been rendered once by the end,
  // which is enough for its keys to be looked up.
  const openAll = (selection: Partial<SelectionState>) => {
    select(selection);
    for (const question of findQuestions()) fireEvent.click(question);
    return findQuestions().length;
  };
  expect(openAll({ infoSection: "Terms" })).toBe(15);
  const categories = ["General", "Deposits", "Withdrawal", "Gaming", "Technical", "Banking"] as const;
  // Banking has no question buttons, hence the 0.
  expect(categories.map((faqCategory) => openAll({ infoSection: "Faq", faqCategory }))).toEqual([
    9, 7, 5, 4, 1, 0,
  ]);
  const topics = ["Sportsbook", "Live Casino", "Slots", "Poker"] as const;
  // Sportsbook and Slots are single texts without questions, while the other two have 3 and 5
  // guides.
  expect(topics.map((guideTopic) => openAll({ infoSection: "Play", guideTopic }))).toEqual([0, 3, 0, 5]);
  expect(openAll({ infoSection: "Affliates" })).toBe(0);
  // Compared as an array, so that a failure lists the missing keys.
  expect([...missing]).toEqual([]);
});

test("information page: one answer is open at a time, stays open after a change of language, and closes with its section", async () => {
  show(<Client />);
  select({ infoSection: "Play", guideTopic: "Live Casino" });
  const readOpenStates = () =>
    [...findQuestions()].map((question) => question.getAttribute("aria-expanded") === "true");
  // Live Casino has three questions; the middle one is skipped.
  const [first, , last] = findQuestions();
  if (!first || !last) throw new Error("no questions");
  fireEvent.click(first);
  fireEvent.click(last);
  expect(readOpenStates()).toEqual([false, false, true]);
  expect(screen.getByRole("rowheader", { name: /One number/ })).toBeTruthy();
  // The open state survives because it is an index and the items are keyed by translation keys,
  // neither of which depends on the language.
  await act(() => chooseLanguage("Indonesian"));
  expect(readOpenStates()).toEqual([false, false, true]);
  expect(screen.getByRole("rowheader", { name: /Satu angka/ })).toBeTruthy();
  fireEvent.click(last);
  expect(readOpenStates()).toEqual([false, false, false]);

  // Opens index 0 before leaving the section. If the tab didn't clear the index, the first
  // question of the FAQ would be open.
  fireEvent.click(first);
  fireEvent.click(screen.getByRole("tab", { name: "FAQ" }));
  expect(readOpenStates()).toEqual(Array(9).fill(false));
});

test.each(["English", "Indonesian", "Malaysia", "Thailand", "Vietnam", "Mandarin"])(
  "language %s: the home page and the FAQ use the same wording for the same questions",
  async (language) => {
    await chooseLanguage(language);
    expect(t("faqDepositSectionQue7")).toBe(t("info2"));
    expect(t("faqWithdrawSectionQue5")).toBe(t("info3"));
  },
);

// Each case lists its name, the raw settings, the raw transaction type, and the expected activity,
// minimum and maximum.
test.each([
  [
    "formats integer limits with separators",
    { status: "1", min_deposit: "50000.00", max_deposit: 2500000 },
    "Deposit",
    true,
    "50,000",
    "2,500,000",
  ],
  [
    "keeps a limit that isn't a number",
    { status: 1, min_deposit: "free", max_deposit: null },
    "Withdraw",
    true,
    "free",
    undefined,
  ],
  [
    'keeps the limit "0.001", and formats "100.000" as "100,000"',
    { status: 0, min_deposit: "0.001", max_deposit: "100.000" },
    "Deposit",
    false,
    "0.001",
    "100,000",
  ],
  [
    "is inactive with an unknown status, and ignores an unknown transaction type",
    { status: 2 },
    "withdraw",
    false,
    undefined,
    undefined,
  ],
  ["is inactive without settings", undefined, undefined, false, undefined, undefined],
])("bank option: %s", (_, setting, transactionType, active, min, max) => {
  // Transaction types are case-sensitive, so "withdraw" is expected to be dropped. `toEqual`
  // treats a property that is `undefined` like one that is absent.
  expect(readBankOption({ bank_name: "BCA", trx_type_name: transactionType, setting })).toEqual({
    name: "BCA",
    active,
    transactionType: transactionType === "withdraw" ? undefined : transactionType,
    min,
    max,
  });
});
