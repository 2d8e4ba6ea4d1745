/*
 * Checks withdrawals from the form to the resulting message: the balance and a rejection,
 * unfinished keyboard input, crypto addresses, and a player who first has to add an account. Each
 * test opens its own site with its own settings, then goes through the small helpers below, which
 * find controls by their visible names. The helpers wait for what they need, so they have to be
 * awaited in the order in which a player would act.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { fillText, texts } from "./texts.ts";

/**
 * The exact match keeps longer names that merely contain this one from matching too.
 */
const tap = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).tap();

/**
 * The second tap is limited to the funds dialog, because the form's own submit button has the same
 * label.
 */
const openWithdrawal = async (page: Page) => {
  await tap(page, texts.MenuFunds);
  await page
    .getByRole("dialog", { name: texts.MenuFunds })
    .getByRole("button", { name: texts.MenuWithdraw })
    .tap();
};

const choose = async (page: Page, field: string, entry: string) => {
  await page.getByRole("combobox", { name: field }).tap();
  await page.getByRole("option", { name: entry }).tap();
};

/**
 * Waits for the expected text before closing, so a dialog with another message makes the test fail
 * instead of being dismissed.
 */
const closeMessage = async (page: Page, text: string) => {
  const dialog = page.getByRole("alertdialog");
  await dialog.getByText(text).waitFor();
  await dialog.getByRole("button").tap();
};

/** Uses the first match, because the balance is shown in the header and next to the wallet. */
const waitForBalance = (page: Page, amount: string) => page.getByText(amount).first().waitFor();

test("a withdrawal is deducted immediately, and returned if it is rejected", async () => {
  const { page, errors, changeSite } = await openSite({
    player: "demo",
    settings: { settle: "600", decision: "reject" },
    oldBrowser: true,
  });
  await openWithdrawal(page);
  // The balance is 1,250,000.50, so this amount is too high by only 0.50.
  await page.getByLabel(texts.Amount).fill("1250001");
  await choose(page, texts.BankTranscationName, "Ocean Bank (1234567001)");
  await tap(page, texts.MenuWithdraw);
  await page.getByText(texts.WithdrawalAmountMoreThenWallet).first().waitFor();

  // The chosen account is kept from the refused attempt, so only the amount is entered again.
  await page.getByLabel(texts.Amount).fill("250000");
  await tap(page, texts.MenuWithdraw);
  await closeMessage(page, "Your withdrawal of IDR 250,000.00 is on its way.");
  // 1,250,000.50 minus 250,000 leaves 1,000,000.50, although nothing has been decided yet.
  await waitForBalance(page, "IDR 1,000,000.50");
  // Triggers the decision now, which the settings above define as a rejection. The full amount
  // then has to reappear without a reload by the test.
  await changeSite("decide");
  await waitForBalance(page, "IDR 1,250,000.50");
  await page.getByRole("tab", { name: texts.MenuDirectTransfer }).tap();
  const entry = page.getByRole("listitem").filter({ hasText: texts.Withdrawal }).first();
  await entry.filter({ hasText: "IDR 250,000.00" }).getByText(texts.Rejected).waitFor();
  expect(errors).toEqual([]);
});

test("a withdrawal contains the entered amount, even if the keyboard is still composing the text", async () => {
  const { page } = await openSite({ player: "demo", settings: { settle: "600" } });
  const keyboard = await page.context().newCDPSession(page);
  // Each step replaces the whole composed text and puts the cursor at its end, as a phone's
  // keyboard does while a word is still underlined.
  const compose = async (...steps: string[]) => {
    for (const text of steps) {
      const end = text.length;
      await keyboard.send("Input.imeSetComposition", { text, selectionStart: end, selectionEnd: end });
    }
  };
  await openWithdrawal(page);
  await choose(page, texts.BankTranscationName, "Ocean Bank (1234567001)");
  const amount = page.getByLabel(texts.Amount);
  await amount.tap();
  await compose("5", "50", "500", "5000");
  // Commits the composition. The separator is expected only after this.
  await keyboard.send("Input.insertText", { text: "5000" });
  await expect.poll(() => amount.inputValue()).toBe("5,000");
  await amount.press("ArrowLeft");
  // The cursor is now before the last zero of 5,000. Composing 12 there gives 500120, and the tap
  // follows without a commit, so the message must show 500,120.00 rather than 5,000.00.
  await compose("1", "12");
  await tap(page, texts.MenuWithdraw);
  await closeMessage(page, "Your withdrawal of IDR 500,120.00 is on its way.");
});

test("a crypto withdrawal requires a valid address of the selected network", async () => {
  const { page } = await openSite({ player: "demo", settings: { settle: "600" } });
  await openWithdrawal(page);
  await page.getByLabel(texts.Amount).fill("250000");
  await page.getByText(texts["Crypto Currency"]).tap();
  await choose(page, texts.Token, "USDT");
  await choose(page, texts.Network, "TRC20");
  const address = page.getByLabel(texts["Wallet Address"]);
  // Differs from the valid address below only in the case of its last letter, so checking the
  // length and the first letter wouldn't be enough to refuse it.
  await address.fill("TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6T");
  await address.press("Enter");
  await tap(page, texts.MenuWithdraw);
  await page.getByText(fillText("This isn't a valid {network} address", "TRC20")).first().waitFor();
  // The spaces around the valid address must not cause a refusal, as they are easily copied along
  // with it.
  await address.fill(" TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t ");
  await tap(page, texts.MenuWithdraw);
  await closeMessage(page, "Your withdrawal of IDR 250,000.00 is on its way.");
});

test("a player without a bank account adds one and returns to the withdrawal form", async () => {
  const { page } = await openSite({ player: "fresh" });
  await openWithdrawal(page);
  // The accented letters must be refused while typing, before the form is sent.
  await page.getByLabel(texts.fullname, { exact: true }).fill("Nguyễn Thị Lan");
  await page.getByText("Write the name with the letters A to Z").waitFor();
  await page.getByLabel(texts.fullname, { exact: true }).fill("Nguyen Thi Lan");
  await page.getByText(texts["E-wallet"], { exact: true }).tap();
  await choose(page, texts["E-wallet"], "Pocket");
  await page.getByLabel(texts.bankAccNo).fill("081200000001");
  await page.getByText("This account number is already registered.").waitFor();
  await page.getByLabel(texts.bankAccNo).fill("081255501234");
  await tap(page, texts.send);
  await closeMessage(page, "Your account has been added.");
  // The new account can only be chosen in the withdrawal form, so this also proves that the player
  // was brought back there.
  await choose(page, texts.BankTranscationName, "Pocket (081255501234)");
  await page.getByText("Nguyen Thi Lan").waitFor();
});
