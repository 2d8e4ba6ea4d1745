/*
 * Covers logging in and out: refused logins, PINs, two-factor codes, required changes, a forgotten
 * password and the separation of one player's session from the next. logIn submits the name and
 * password, then typePin or typeCode supplies what the site asks for next, and a balance marks the
 * end of the login. Tests that track secrets start doing so before the first one is typed and
 * expect an empty result at the end. The last two tests look at stored data, cookies and a direct
 * request, because the visible page alone wouldn't show leftovers of an earlier session.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { logIn, logOut, openLoginForm, password, typePin } from "./login.ts";
import { trackSecrets } from "./secrets.ts";
import { texts } from "./texts.ts";

/**
 * Sends separate key presses to the tapped field, as a player would, instead of setting its value
 * at once. The label may be just a part of the field's name.
 */
const typeCode = async (page: Page, label: string, code: string) => {
  await page.getByRole("textbox", { name: label }).tap();
  await page.keyboard.type(code);
};

/**
 * The text shows that the login has reached the expected page. Logging out earlier could interrupt
 * it. The first match is enough, as the text may occur more than once.
 */
const waitForTextAndLogOut = async (page: Page, text: string) => {
  await page.getByText(text).first().waitFor();
  await logOut(page);
};

test("the reason for a refused login isn't covered by the phone's keyboard", async () => {
  // The low window stands for the space that the keyboard leaves free.
  const { page } = await openSite({ width: 360, height: 300 });
  await logIn(page, "blocked");
  const reason = page.getByText("Akun Anda diblokir.");
  await reason.waitFor();
  // The lower edge must lie within the window: with a height of 300, an edge at 290 passes and one
  // at 320 doesn't. It is polled because the page may scroll after the text has appeared.
  await expect.poll(() => reason.evaluate((e) => e.getBoundingClientRect().bottom <= innerHeight)).toBe(true);
  await page.getByLabel(texts.username).fill("broken");
  // The first Enter moves to the password field, the second one submits the form.
  await page.keyboard.press("Enter");
  await page.keyboard.press("Enter");
  await page.getByText(texts.LoginError).waitFor();
});

test("the first login requires a new PIN that isn't easy to guess, and the next login asks for that PIN", async () => {
  const { page } = await openSite({ oldBrowser: true });
  const secrets = trackSecrets(page, [password, "111111", "135792"]);
  await logIn(page, "pinsetup");
  await typePin(page, "111111");
  await page.getByText("This PIN is too easy to guess.").waitFor();
  // The first digit of the next attempt removes the message and already counts, so the remaining
  // five digits complete 135792.
  await page.getByRole("button", { name: "1", exact: true }).tap();
  await page.getByText("This PIN is too easy to guess.").waitFor({ state: "hidden" });
  await typePin(page, "35792");
  await waitForTextAndLogOut(page, "IDR 500,000.00");
  await logIn(page, "pinsetup");
  // This caption belongs to entering an existing PIN, so the site has stored the new one.
  await page.getByText(texts.securePinCaption).waitFor();
  await typePin(page, "135792");
  await page.getByText("IDR 500,000.00").waitFor();
  expect(await secrets()).toEqual([]);
});

test("if the response to a new PIN is invalid, the next login asks for that PIN instead of a new one", async () => {
  const { page, changeSite } = await openSite();
  // Has to be set before the login, because the PIN is sent as soon as it is complete.
  await changeSite("garbage=setup-pin");
  await logIn(page, "pinsetup");
  await typePin(page, "135792");
  await page.getByText(texts.pinOutcomeUnknown).waitFor();
  await page.getByRole("button", { name: texts.Logout }).tap();
  await logIn(page, "pinsetup");
  await page.getByText(texts.securePinCaption).waitFor();
  // The site had saved the PIN although its response was unusable. The client therefore can't
  // claim success or failure, and the same PIN works now.
  await typePin(page, "135792");
  await page.getByText("IDR 500,000.00").waitFor();
});

test("two-factor login accepts a valid code from the authenticator app, but not a wrong one", async () => {
  const { page } = await openSite();
  const secrets = trackSecrets(page, [password, "654321", "123456"]);
  await logIn(page, "twofactor");
  await typeCode(page, texts.verifaction_code_from_app, "654321");
  await page.getByRole("button", { name: texts.submit }).tap();
  await page.getByText("This code is wrong or has run out.").waitFor();
  // The wrong code must not end the attempt: the second code is entered in the same form without a
  // new login.
  await typeCode(page, texts.verifaction_code_from_app, "123456");
  await page.getByRole("button", { name: texts.submit }).tap();
  await page.getByText("IDR 500,000.00").waitFor();
  expect(await secrets()).toEqual([]);
});

test("after the login, a required change of user name, password or details is shown first", async () => {
  const { page } = await openSite();
  for (const [userName, title] of [
    ["demosite1", texts.resetUserNameTitle],
    ["newpass", texts.resetPasswordTitle],
    ["demosite2", texts.resetUserNameTitle],
    ["details", texts.please_update_the_details_below],
  ] as const) {
    // Starts as a guest in every round, because the previous round ended with a logout.
    await logIn(page, userName);
    await waitForTextAndLogOut(page, title);
  }
});

test("a player who has left the PIN step has to log in again, even if the site treats them as logged in", async () => {
  const { page } = await openSite({ settings: { login: "strangers" } });
  await logIn(page, "pinenter");
  await page.getByText(texts.securePinCaption).waitFor();
  // Leaves the login after the password was accepted but before the PIN was entered.
  await page.keyboard.press("Escape");
  await openLoginForm(page);
  await page.getByLabel(texts.username).waitFor();
  // Read once the login form is shown. The balance must not appear, even though the site would
  // already answer as if the player were logged in.
  expect(await page.getByText("IDR 500,000.00").count()).toBe(0);
  // Closes the form, because logIn opens it itself.
  await page.keyboard.press("Escape");
  await logIn(page, "pinenter");
  await typePin(page, "246810");
  await page.getByText("IDR 500,000.00").waitFor();
});

test("a player resets a forgotten password with a code from a text message", async () => {
  const { page, address } = await openSite({ blank: true });
  const secrets = trackSecrets(page, [password, "123456", "newpass77"]);
  // The clock must be installed before the site is opened, so that the page's timers use it from
  // the start.
  await page.clock.install();
  await page.goto(address);
  await openLoginForm(page);
  await page.getByRole("button", { name: texts.ForgotPassword }).tap();
  await page.getByText(texts.Cellphone).tap();
  const number = page.getByRole("textbox", { name: texts.Cellphone });
  await number.fill("81200000001");
  const captcha = page.getByRole("textbox", { name: texts.CaptchaHint });
  await captcha.fill("9999");
  await page.getByRole("button", { name: texts.Reset1 }).tap();
  await page.getByText("The captcha is wrong.").waitFor();
  // A wrong captcha is cleared because a new picture replaces it, while the number stays.
  expect([await captcha.inputValue(), await number.inputValue()]).toEqual(["", "81200000001"]);
  await page.getByRole("button", { name: texts["New picture"] }).locator("img").waitFor();
  await captcha.fill("2345");
  await page.getByRole("button", { name: texts.Reset1 }).tap();

  await page.getByText("62-81******01").waitFor();
  // Matches names that contain these words, so a remaining time in the name wouldn't matter.
  const waiting = page.getByRole("button", { name: "Please wait" });
  expect(await waiting.isDisabled()).toBe(true);
  // Moves the page's clock on by a minute, which ends the waiting time without a real delay.
  await page.clock.fastForward(60_000);
  await page.getByRole("button", { name: texts["Resend OTP"] }).tap();
  // Sending the code again starts a new waiting time.
  await waiting.waitFor();
  await typeCode(page, "KD4", "123456");
  await page.getByRole("button", { name: texts.verify }).tap();

  // The last step must still know the number entered in the first one.
  expect(await page.getByLabel(texts.Cellphone).inputValue()).toBe("81200000001");
  await page.getByLabel(texts["New Password"], { exact: true }).fill("newpass77");
  await page.getByLabel(texts["Confirm New Password *"], { exact: true }).fill("newpass77");
  await page.keyboard.press("Enter");
  await page.getByRole("button", { name: texts.Ok }).tap();

  // The old password has to fail before the new one is tried, which shows that it was replaced and
  // not just supplemented.
  await logIn(page, "demo");
  await page.getByText(texts["Nama pengguna atau Kata Sandi salah!"]).waitFor();
  await page.keyboard.press("Escape");
  await logIn(page, "demo", "newpass77");
  await page.getByText("IDR 1,250,000.50").waitFor();
  expect(await secrets()).toEqual([]);
});

test("after a logout, the next player doesn't see any data of the previous one", async () => {
  const { page, pressBack } = await openSite();
  await logIn(page, "demo");
  await page.getByText("IDR 1,250,000.50").waitFor();
  await page.getByRole("button", { name: texts.Memo }).tap();
  await page.getByRole("tab", { name: `${texts.inbox} (3)` }).waitFor();
  await logOut(page);
  await logIn(page, "pinenter");
  await typePin(page, "246810");
  await page.getByText("IDR 500,000.00").waitFor();
  await page.getByRole("button", { name: texts["My Account"] }).first().tap();
  // Waits for the new player's own masked address, so that the content is examined after their
  // data has been loaded.
  await page.getByRole("dialog").getByText("pi***************com").waitFor();
  const readContentAndStorage = async () =>
    `${await page.content()} ${await page.evaluate(() => JSON.stringify(localStorage))}`;
  // Searches both the document and the local storage for the first player's balance, address,
  // referral code and name. The name is matched with its quotation marks, so longer words that
  // begin with demo don't count.
  expect(await readContentAndStorage()).not.toMatch(/1,250,000|demo@example|REF001|"demo"/);
  await page.keyboard.press("Escape");
  await pressBack();
  // The back button must offer to leave the client instead of returning to a page of the previous
  // player.
  await page.getByText(texts["Press again to exit"]).waitFor();
  expect(await readContentAndStorage()).not.toMatch(/1,250,000|demo@example/);
});

test("late responses to requests from before a login or logout don't change the session", async () => {
  const slowPaths = "getPokerJackpotAmt,getZUDLotteryResults";
  const { page, address } = await openSite({ settings: { busy: slowPaths } });
  const readSessionCookie = async () =>
    (await page.context().cookies()).find(({ name }) => name === "demo_session")?.value;
  // Makes sure that a slow request is on its way before the login. Otherwise there would be no
  // late response to test.
  await page.waitForRequest(/getPokerJackpotAmt/);
  await logIn(page, "demo");
  await page.getByText("IDR 1,250,000.50").first().waitFor();
  const cookieAfterLogin = await readSessionCookie();
  // Longer than the site's delay for these requests.
  await page.waitForTimeout(6_000);
  // A late response could replace the cookie with that of the guest's old session, which would log
  // the player out.
  expect(await readSessionCookie()).toBe(cookieAfterLogin);
  await logOut(page);
  await page.waitForTimeout(6_000);
  // The browser may have a new session, but it must be a guest's.
  const balanceStatus = await page.evaluate(async (siteUrl) => {
    const headers = { "d-key": "DEMO247", "x-api-key": "demo-key" };
    // Sent from inside the page, so that the browser adds its current cookies. Status 401 shows
    // that they no longer belong to a logged-in player.
    return (await fetch(`${siteUrl}site/api/getBal`, { headers })).status;
  }, address);
  expect(balanceStatus).toBe(401);
});
