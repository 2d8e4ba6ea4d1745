/*
 * Plays through promotions, bonus codes and the application as a referrer, each in a site of its
 * own. The tests follow the visible results of one step into the next: a balance or a message has
 * to appear before the test goes on. The bonus test leaves the bonus page for a game and comes
 * back, to compare the turnover before and after a bet. The referrer test changes the state of the
 * site between two visits to the account panel.
 */
import type { Locator } from "playwright-core";
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { getGameButton, getGameFrame, openCategory } from "./games.ts";
import { texts } from "./texts.ts";

const byExactName = (text: string) => ({ name: text, exact: true });

test("a banner opens its promotion, and the close button of a long promotion stays visible while scrolling", async () => {
  const { page, pressBack } = await openSite();
  const banners = page.getByRole("region", { name: texts.Banners });
  await banners.getByRole("button", { name: "Welcome bonus" }).tap();
  const popup = page.getByRole("dialog");
  await popup.getByRole("heading", byExactName("Welcome bonus")).waitFor();
  await popup.getByRole("button", byExactName(texts.Close)).tap();
  await popup.waitFor({ state: "detached" });

  await page.getByRole("tab", byExactName(texts.Sports)).tap();
  // Counts only visible items, and polls because the list may still be changing after the tap.
  await expect.poll(() => page.getByRole("listitem").filter({ visible: true }).count()).toBe(2);
  await page.getByRole("tab", byExactName(texts.Others)).tap();
  await page.getByText(texts.noPromotions).waitFor();
  // The arrow key and Home move the focus from the tapped tab to the first one, and Enter selects
  // it. The promotion tapped next has to be listed there.
  await page.keyboard.press("ArrowLeft");
  await page.keyboard.press("Home");
  await page.keyboard.press("Enter");
  await page.getByRole("button", { name: /Weekend reload/ }).tap();
  await popup.getByText("The last line of the terms.").scrollIntoViewIfNeeded();
  // The close button is still visible.
  await popup.getByRole("button", byExactName(texts.Close)).tap();
  await popup.waitFor({ state: "detached" });
  // One step back has to be enough, so the tabs and popups used since the banner was tapped must
  // not add steps of their own.
  await pressBack();
  await banners.waitFor();
});

test("a bonus code is only applied once on a double tap, and playing a game increases its turnover", async () => {
  const { page } = await openSite({ player: "demo" });
  const openBonus = async () => {
    await page.getByRole("button", byExactName(texts.MyPromo)).last().tap();
    await page.getByRole("tab", byExactName(texts.Bonus)).tap();
  };
  await openBonus();
  await page.getByLabel(texts["Terapkan Bonus"]).fill("WELCOME10");
  await page.keyboard.press("Enter");
  // Two separate taps would each wait until the button can be used, and so hide the problem. A
  // double click sends the second click without checking the button again.
  await page.getByRole("button", byExactName(texts.Apply)).dblclick({ delay: 60 });
  await page.getByText("Bonus applied successfully").waitFor();
  await page.getByRole("button", byExactName("OK")).tap();
  // The demo player starts with 1,250,000.50, so this is the balance after exactly one bonus of
  // 50,000.
  await page.getByText("IDR 1,300,000.50").waitFor();
  // A locator is evaluated at each use, so it also finds the new progress bar after the test has
  // left this page and returned.
  const turnover = page.getByRole("progressbar");
  expect(await turnover.getAttribute("aria-valuenow")).toBe("0");

  await page.getByRole("button", byExactName(texts.MenuHome)).last().tap();
  await openCategory(page, texts.Casino);
  await getGameButton(page, "Golden Hall").tap();
  const frame = getGameFrame(page, "Golden Hall");
  await frame.getByRole("button", { name: "Spin" }).press("Enter");
  // The spin has cost 5,000: 1,300,000.50 becomes 1,295,000.50. Waiting for it ensures that the
  // bet is settled before the game is closed.
  await frame.getByText("IDR 1,295,000.50").waitFor();
  await page.getByRole("button", byExactName(texts.Close)).tap();
  await page.getByRole("button", byExactName(texts.Yes)).tap();
  await openBonus();
  await expect.poll(() => turnover.getAttribute("aria-valuenow")).toBe("2");

  await page.getByRole("button", byExactName(texts["Catatan Bonus"])).tap();
  await page.getByRole("dialog").getByText(texts.Running).waitFor();
  // The items are counted once, without polling, so the wait for a loaded entry has to come first.
  expect(await page.getByRole("dialog").getByRole("listitem").count()).toBe(13);
});

test("a new player applies as a referrer and gets a referral link after the approval", async () => {
  const { page, changeSite } = await openSite({ player: "fresh" });
  const openAccount = () => page.getByRole("button", byExactName(texts["My Account"])).first().tap();
  const tap = (text: string) => page.getByRole("button", byExactName(text)).last().tap();
  // Looks for the combobox inside the given form, but for the options in the whole page, so it
  // works for the dialog and for the main form, wherever the list is rendered.
  const pickFirstBank = async (form: Locator) => {
    await form.getByRole("combobox", byExactName(texts.Bank)).tap();
    await page.getByRole("option").first().tap();
  };
  await openAccount();
  await page.getByText(texts["Click here to activate referral"]).tap();
  await page.getByRole("textbox", byExactName(texts.Cellphone)).fill("81255500009");
  await tap(texts["Send OTP"]);
  await page.getByText("The code 123456 is on its way.").waitFor();
  await page
    .getByLabel(/^Code with prefix/)
    .first()
    .click();
  // Types on the keyboard instead of filling the fields, because the form itself has to move the
  // focus from digit to digit. The delay gives it time for that.
  await page.keyboard.type("123456", { delay: 50 });
  // The last digit has moved the focus to the button.
  await page.keyboard.press("Enter");
  await page.getByText("Your contact is verified.").waitFor();

  await tap(texts["Add Bank"]);
  const dialog = page.getByRole("dialog");
  await dialog.getByText(texts["E-wallet"], { exact: true }).waitFor();
  await pickFirstBank(dialog);
  await dialog.getByLabel(texts.BankAccountNumberFull).fill("1234567890");
  await dialog.getByLabel(texts.FullNameProfile).fill("Fresh Player");
  await dialog.getByRole("button", byExactName(texts.send)).tap();
  await tap("OK");
  await pickFirstBank(page.getByRole("main"));
  await page.getByLabel(texts.fullname, { exact: true }).fill("Fresh Player");
  // Starts to wait before the tap that opens the file chooser, and is only awaited afterwards.
  // Awaiting it here would block the test, because nothing would open the chooser.
  const chooser = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: texts.chooseFile }).tap();
  // A screenshot is a real JPEG, so the test needs no image file of its own.
  const photo = await page.screenshot({ type: "jpeg" });
  await (await chooser).setFiles({ name: "passport.jpg", mimeType: "image/jpeg", buffer: photo });
  // The chosen file is called passport.jpg, so this name only appears once the photo has been
  // processed, not as soon as it is chosen.
  await page.getByText("passport.png").waitFor();
  await tap(texts.Submit);
  // The form is submitted in two steps: the checkbox is ticked between the first tap on Submit and
  // the second one.
  await page.getByRole("checkbox").check();
  await tap(texts.Submit);
  await page.getByText("We have received your application").waitFor();
  await tap("OK");

  await openAccount();
  await page.getByRole("button", byExactName(texts.Referral)).tap();
  await page.getByRole("main").getByText(texts.referralInprogress).waitFor();
  await changeSite("referral=approve");
  await page.reload();
  await openAccount();
  // The tap doubles as the check: it waits for the button, and fails if the approved player has no
  // link to copy.
  await tap(texts["Copy link"]);
});
