import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { filled, texts } from "./texts.ts";

test("on a busy evening a deposit is turned away at first, waits in its form and then goes out once", async () => {
  // The site sits over the balance for seconds, and then forgets what the session has learnt meanwhile.
  const { page, change } = await openSite({ player: "demo", settings: { settle: "600", busy: "getBal" } });
  await page.getByRole("button", { name: texts.MenuFunds }).tap();
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
  await page.getByRole("button", { name: /^Ocean Bank - XXXX/ }).tap();
  await page.getByRole("combobox", { name: texts.senderBank }).tap();
  await page.getByRole("option", { name: /^Ocean Bank/ }).tap();
  await page.getByLabel(texts.DepositAmount).fill("250000");
  await page.getByRole("checkbox").check();
  const told = page.getByRole("alertdialog");
  const deposit = page.getByRole("button", { name: texts.Deposit, exact: true });

  await change("limited=deposits_store");
  await deposit.tap();
  await told.getByText(texts.tooManyRequests).waitFor();
  await told.getByRole("button").tap();
  await told.waitFor({ state: "detached" });
  expect(await page.getByLabel(texts.DepositAmount).inputValue()).toBe("250,000");

  await change("limited=");
  await deposit.tap();
  await told.getByText(filled("Successfully deposit {amount}", "IDR 250,000")).waitFor();
  await told.getByRole("button").tap();
  await page.getByRole("tab", { name: texts.MenuDirectTransfer }).tap();
  const sums = page.getByRole("listitem").filter({ hasText: "IDR 250,000.00" });
  await sums.getByText(texts["In Progress"]).waitFor();
});
