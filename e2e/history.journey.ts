/*
 * Walks through the history of a player's money in a browser page, once from a weekly report down
 * to a single bet and back, and once from an open transfer to its payment. openFunds leads both
 * tests to the right tab, and choose and chooseRange set up the report before it is requested. The
 * first test notes the filter text and scroll position before leaving the report and compares them
 * on return.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { fireVisibilityChange, openSite } from "./browser.ts";
import { texts } from "./texts.ts";

const openFunds = async (page: Page, tab: string) => {
  await page.getByRole("button", { name: texts.MenuFunds }).tap();
  await page.getByRole("button", { name: texts.MenuHistory }).tap();
  await page.getByRole("tab", { name: tab }).tap();
};

const choose = async (page: Page, field: string, option: string) => {
  await page.getByLabel(field, { exact: true }).tap();
  await page.getByRole("option", { name: option }).tap();
};

/**
 * Waits until the sheet is hidden, because it could otherwise still cover the button that is
 * tapped next.
 */
const chooseRange = async (page: Page, range: string) => {
  await page.getByRole("button", { name: texts.DateRange }).tap();
  const sheet = page.getByRole("dialog");
  await sheet.getByRole("button", { name: range }).tap();
  await sheet.waitFor({ state: "hidden" });
};

/**
 * Several main elements can be in the document at once. A hidden one reports 0, so the largest
 * value is that of the scrolled page.
 */
const getScrollPosition = (page: Page) =>
  page.evaluate(() => Math.max(...[...document.querySelectorAll("main")].map(({ scrollTop }) => scrollTop)));

test("after opening a single bet from a weekly report, going back restores the report's filter and scroll position", async () => {
  const { page, pressBack } = await openSite({ settings: { template: "yurel" }, player: "demo" });
  await openFunds(page, texts.MenuHistory);
  await choose(page, texts.TransactionType, texts.GameStatement);
  await chooseRange(page, texts.lastSevenHint);
  await page.getByRole("button", { name: texts.Find }).tap();

  const filter = page.getByRole("searchbox", { name: texts.Filter });
  // The surrounding spaces mustn't affect the matches, but they must still be in the field after
  // going back.
  await filter.fill(" slots ");
  const line = page.getByRole("listitem").getByRole("button", { name: texts.Slots }).first();
  await expect.poll(() => page.getByRole("button", { name: texts.Casino }).count()).toBe(0);
  await line.scrollIntoViewIfNeeded();
  // Read after the filtering and scrolling and before the line is opened, since each of these
  // steps can change the position.
  const position = await getScrollPosition(page);
  // Uses the keyboard, because taps may still be blocked after the sheet has closed.
  await line.press("Enter");

  await page.getByText(texts["There may be more."]).waitFor({ state: "attached" });
  await page.getByRole("button", { name: texts.Filter }).tap();
  await page.getByRole("searchbox", { name: texts["Ticket Id"] }).fill("T700100");
  await page.keyboard.press("Enter");
  await expect.poll(() => page.getByRole("button", { name: texts["Bet Details"] }).count()).toBe(1);
  expect(await page.getByText("Ticket Id: T700100").isVisible()).toBe(true);
  // The wait starts before the tap, because a pop-up that opens earlier would be missed.
  const details = page.waitForEvent("popup");
  await page.getByRole("button", { name: texts["Bet Details"] }).tap();
  await (await details).getByText("Ticket T700100").waitFor();
  await (await details).close();

  await pressBack();
  await line.waitFor();
  expect(await filter.inputValue()).toBe(" slots ");
  expect(await getScrollPosition(page)).toBe(position);
});

test("an unpaid transfer can be paid from the list, and the balance is updated", async () => {
  const { page } = await openSite({ player: "demo", translated: true });
  await openFunds(page, texts.MenuDirectTransfer);
  const openPayment = page.getByRole("listitem").filter({ hasText: "Quickpay" });
  const [payment] = await Promise.all([
    page.waitForEvent("popup"),
    openPayment.getByRole("button", { name: texts["Need Pay"] }).tap(),
  ]);
  await payment.getByRole("button", { name: "I have paid" }).tap();
  await payment.getByText("Thank you").waitFor();
  await payment.close();
  await fireVisibilityChange(page);
  await openPayment.getByText(texts.Confirmed).waitFor();
  // The demo player starts with 1,250,000.50, so the paid transfer adds 150,000.
  await page.getByText("IDR 1,400,000.50").waitFor();
});
