import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";
import { type SelectionState, useSelectionState } from "~/core/selectionState";
import { chooseLanguage, loadTexts } from "~/core/texts/language";
import { t, useTextTable } from "~/core/texts/texts";
import { show } from "~/testing/show";
import { readBankOption } from "./bankOptions";
import { InfoPage } from "./InfoPage";

beforeEach(async () => {
  useSelectionState.setState(useSelectionState.getInitialState(), true);
  await chooseLanguage("English");
  await Promise.all([loadTexts("pages"), loadTexts("guides")]);
});

/** As in the client, a change of the texts draws everything again. */
function Client() {
  useTextTable();
  return <InfoPage />;
}

const choose = (choice: Partial<SelectionState>) =>
  act(() => useSelectionState.setState({ faqItemIndex: undefined, ...choice }));

const questions = () => document.querySelectorAll<HTMLElement>("h2 button");

test("every section, answer and guide has its texts, and every button that they name", () => {
  const missing = new Set<string>();
  const guides = new Proxy(useTextTable.getState().guides ?? {}, {
    get: (texts, key: string) => texts[key] ?? void missing.add(key),
  });
  useTextTable.setState({ guides });
  show(<Client />);
  const openAll = (place: Partial<SelectionState>) => {
    choose(place);
    for (const question of questions()) fireEvent.click(question);
    return questions().length;
  };
  expect(openAll({ infoSection: "Terms" })).toBe(15);
  const categories = ["General", "Deposits", "Withdrawal", "Gaming", "Technical", "Banking"] as const;
  expect(categories.map((faqCategory) => openAll({ infoSection: "Faq", faqCategory }))).toEqual([
    9, 7, 5, 4, 1, 0,
  ]);
  const topics = ["Sportsbook", "Live Casino", "Slots", "Poker"] as const;
  expect(topics.map((guideTopic) => openAll({ infoSection: "Play", guideTopic }))).toEqual([0, 3, 0, 5]);
  expect(openAll({ infoSection: "Affliates" })).toBe(0);
  expect([...missing]).toEqual([]);
});

test("one answer at a time stands open; it stays so in another language and closes with its section", async () => {
  show(<Client />);
  choose({ infoSection: "Play", guideTopic: "Live Casino" });
  const opened = () => [...questions()].map((question) => question.getAttribute("aria-expanded") === "true");
  const [first, , last] = questions();
  if (!first || !last) throw new Error("no questions");
  fireEvent.click(first);
  fireEvent.click(last);
  expect(opened()).toEqual([false, false, true]);
  expect(screen.getByRole("rowheader", { name: /One number/ })).toBeTruthy();
  await act(() => chooseLanguage("Indonesian"));
  expect(opened()).toEqual([false, false, true]);
  expect(screen.getByRole("rowheader", { name: /Satu angka/ })).toBeTruthy();
  fireEvent.click(last);
  expect(opened()).toEqual([false, false, false]);

  fireEvent.click(first);
  fireEvent.click(screen.getByRole("tab", { name: "FAQ" }));
  expect(opened()).toEqual(Array(9).fill(false));
});

test.each(["English", "Indonesian", "Malaysia", "Thailand", "Vietnam", "Mandarin"])(
  "what the home page asks is asked here in the same words: %s",
  async (language) => {
    await chooseLanguage(language);
    expect(t("faqDepositSectionQue7")).toBe(t("info2"));
    expect(t("faqWithdrawSectionQue5")).toBe(t("info3"));
  },
);

test.each([
  [{ status: "1", min_deposit: "50000.00", max_deposit: 2500000 }, "Deposit", true, "50,000", "2,500,000"],
  [{ status: 1, min_deposit: "free", max_deposit: null }, "Withdraw", true, "free", undefined],
  [{ status: 0, min_deposit: "0.001", max_deposit: "100.000" }, "Deposit", false, "0.001", "100,000"],
  [{ status: 2 }, "withdraw", false, undefined, undefined],
  [undefined, undefined, false, undefined, undefined],
])("a bank with the setting %j for %s", (setting, use, active, least, greatest) => {
  expect(readBankOption({ bank_name: "BCA", trx_type_name: use, setting })).toEqual({
    name: "BCA",
    active,
    use: use === "withdraw" ? undefined : use,
    least,
    greatest,
  });
});
