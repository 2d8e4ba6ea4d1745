/*
 * Drives the account panel in a real browser, once with taps as the player "demo" and once with
 * the keyboard as "fresh". The first test changes a setting, reloads and opens the panel again, so
 * it checks what the server has kept and not just what the page shows. The second test relies on
 * the focus throughout: each key goes to whatever the previous step has focused, so its steps
 * can't be reordered. Both find elements by their translated texts.
 */
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { texts } from "./texts.ts";

const byExactName = (text: string) => ({ name: text, exact: true });

test("in the account panel, a player sees the balances, copies the referral link and unsubscribes from e-mails", async () => {
  const { page, address, errors } = await openSite({ player: "demo" });
  await page.context().grantPermissions(["clipboard-read", "clipboard-write"], { origin: address });
  const panel = page.getByRole("dialog", byExactName(texts["My Account"]));
  const openPanel = async () => {
    await page.getByRole("button", byExactName(texts["My Account"])).first().tap();
    // Waiting for the masked e-mail address means that the steps after this function start with a
    // panel that already has the player's data.
    await panel.getByText("de***********com").waitFor();
  };
  await openPanel();
  const main = panel.getByText("IDR 1,250,000.50");
  const referral = panel.getByRole("button", byExactName(texts["Refresh referral balance"]));
  await main.waitFor();
  // The button is already in the document, but inert, until Next is tapped. Without this check,
  // the test wouldn't notice if the hidden part could be focused.
  expect(await referral.evaluate((button) => !!button.closest("[inert]"))).toBe(true);
  await panel.getByRole("button", byExactName(texts.Next)).tap();
  await referral.tap();
  await panel.getByText("IDR 125,000.50").waitFor();

  await panel.getByRole("button", byExactName(texts["Copy link"])).tap();
  await page.getByText(texts["Copied to clipboard"]).waitFor();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(
    "https://demo.example/register?ref=REF001",
  );
  // The wait is registered before the click, so a fast response can't be missed. The reload below
  // must not start earlier either, because it could abort the request and the checkbox would be
  // checked again.
  await Promise.all([
    page.waitForResponse("**/ajaxUpdateEmailSubscription"),
    panel.getByRole("checkbox").uncheck(),
  ]);

  await panel.getByRole("button", byExactName(texts["Member Level"])).tap();
  await page.getByRole("heading", byExactName(texts.memberLevel)).waitFor();
  await page.reload();
  await openPanel();
  expect(await panel.getByRole("checkbox").isChecked()).toBe(false);
  await panel.getByRole("button", byExactName(texts.two_factor)).tap();
  await page.getByRole("heading", byExactName(texts.app2fa_activation)).waitFor();
  // Ignores aborted requests, because the reload has aborted the images of the member levels.
  expect(errors.filter((error) => !error.endsWith("ERR_ABORTED"))).toEqual([]);
});

test("in the account panel, the arrow keys change tabs, and the password form keeps its text until the panel is closed", async () => {
  const { page } = await openSite({ player: "fresh", width: 360 });
  const focusOn = async (text: string) => {
    const readFocusedText = () => page.evaluate(() => document.activeElement?.textContent);
    // Stops at the first element with this text, or after 20 presses. The check after the loop
    // then fails and reports the text that has the focus instead.
    for (let step = 0; step < 20 && (await readFocusedText()) !== text; step++)
      await page.keyboard.press("Tab");
    expect(await readFocusedText()).toBe(text);
  };
  await page.getByRole("button", byExactName(texts["My Account"])).first().focus();
  await page.keyboard.press("Enter");
  await page.getByText(texts["Click here to activate referral"]).waitFor();
  const switchTab = async (key: string) => {
    await page.keyboard.press(key);
    await page.keyboard.press("Enter");
  };
  await focusOn(texts.Profile);
  await switchTab("ArrowRight");
  // The first Tab focuses the panel, the second one its first field.
  await page.keyboard.press("Tab");
  await page.keyboard.press("Tab");
  await page.keyboard.type("secret12");
  // Undoes the two presses of Tab. The focus has to be back on the tab, because in the text field
  // the arrow key would only move the caret.
  await page.keyboard.press("Shift+Tab");
  await page.keyboard.press("Shift+Tab");
  await switchTab("ArrowLeft");
  await page.getByText(texts["Click here to activate referral"]).waitFor();
  await switchTab("ArrowRight");
  const field = page.getByLabel(texts.CurrentPassword);
  expect(await field.inputValue()).toBe("secret12");

  await page.keyboard.press("Escape");
  await field.waitFor({ state: "detached" });
  // Nothing is focused explicitly here, so Enter only opens the panel again if closing it has
  // returned the focus to the account button.
  await page.keyboard.press("Enter");
  await page.getByText(texts["Click here to activate referral"]).waitFor();
  await page.getByRole("tab", byExactName(texts.ChangePassword)).tap();
  expect(await field.inputValue()).toBe("");
});
