/*
 * Fills in a deposit of 250,000 once and sends it twice, with `changeSite` setting a limit before
 * the first tap and clearing it before the second. The outcome is read from the message dialog,
 * then from the list of transfers.
 */
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { fillText, texts } from "./texts.ts";

test("a deposit refused by the rate limit stays in its form, and is accepted once at the second attempt", async () => {
  // Balance requests take five seconds. They then overwrite changes that other requests have made to the session.
  const { page, changeSite } = await openSite({
    player: "demo",
    settings: { settle: "600", busy: "getBal" },
  });
  await page.getByRole("button", { name: texts.MenuFunds }).tap();
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
  await page.getByRole("button", { name: /^Ocean Bank - XXXX/ }).tap();
  await page.getByRole("combobox", { name: texts.senderBank }).tap();
  await page.getByRole("option", { name: /^Ocean Bank/ }).tap();
  await page.getByLabel(texts.DepositAmount).fill("250000");
  await page.getByRole("checkbox").check();
  const message = page.getByRole("alertdialog");
  const deposit = page.getByRole("button", { name: texts.Deposit, exact: true });

  await changeSite("limited=deposits_store");
  await deposit.tap();
  await message.getByText(texts.tooManyRequests).waitFor();
  await message.getByRole("button").tap();
  // `message` matches any alert dialog, so the refusal has to be gone before the second attempt
  // waits for its own.
  await message.waitFor({ state: "detached" });
  // Typed as 250000 and shown with a separator, the amount must survive the refusal.
  expect(await page.getByLabel(texts.DepositAmount).inputValue()).toBe("250,000");

  await changeSite("limited=");
  await deposit.tap();
  await message.getByText(fillText("Successfully deposit {amount}", "IDR 250,000")).waitFor();
  await message.getByRole("button").tap();
  await page.getByRole("tab", { name: texts.MenuDirectTransfer }).tap();
  const entries = page.getByRole("listitem").filter({ hasText: "IDR 250,000.00" });
  // Playwright's `waitFor` throws if several elements match, so a deposit listed twice fails here.
  await entries.getByText(texts["In Progress"]).waitFor();
});
