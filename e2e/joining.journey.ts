/*
 * Takes players through registration and through the changes of account data that follow it:
 * forced new names and passwords, missing details, two-factor login and PINs. fillIn and tap
 * address fields and buttons by their exact visible names, and createPlayerFields supplies the
 * data that both registration tests share. Most journeys first provoke a refusal, then correct the
 * input, and end with a balance that appears once the player is fully logged in. Several also log
 * out and in again to show that the site has stored the change.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { logIn, logOut, openLoginForm, password, typePin } from "./login.ts";
import { trackSecrets } from "./secrets.ts";
import { texts } from "./texts.ts";

/**
 * Fills the fields one after another in the order of the object's keys, replacing what they
 * contain. Labels must match exactly, because the label of a password field can be part of the
 * label of the field that repeats it.
 */
const fillIn = async (page: Page, fields: Record<string, string>) => {
  for (const [label, text] of Object.entries(fields))
    await page.getByLabel(label, { exact: true }).fill(text);
};

const tap = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).tap();

/**
 * The button's name consists of two texts with a space between them, and an exact match needs
 * both.
 */
const openRegistration = async (page: Page) => {
  await openLoginForm(page);
  await tap(page, `${texts.NotRegister} ${texts.SignUp}`);
};

/**
 * Covers the fields before the bank details. The password is given twice because the form asks for
 * it to be repeated, and tests add fields such as the captcha by spreading this object.
 */
const createPlayerFields = (userName: string) => ({
  [texts.username]: userName,
  [texts.password]: "sunny777",
  [texts.RepeatPasswordMandatory]: "sunny777",
  [texts.EmailAddressMandatory]: "anna@example.org",
  [texts.Cellphone]: "81255500001",
});

test("a player registers with a referral link, adds a bank account, sets a PIN and logs in again with it", async () => {
  const { page, address, changeSite, pressBack } = await openSite({ blank: true, height: 600 });
  // Tracking has to begin before the site is opened, so that the whole journey is covered.
  const secrets = trackSecrets(page, ["sunny777", "135792"]);
  // The link carries a code that the site doesn't know, so the form must report it although the
  // player never typed it.
  await page.goto(`${address}register?ref=REF999`);
  await fillIn(page, createPlayerFields("pinanna"));
  await page.getByText(texts.EmailSubscription).tap();
  await page.getByText("There is no such referral code.").waitFor();
  await tap(page, texts.next);
  const code = page.getByLabel(texts["Refferal / Affiliate Code"], { exact: true });
  // Matches only when the field itself has the focus, which shows that the form has led the player
  // to the mistake.
  await code.and(page.locator(":focus")).waitFor();
  // The account number belongs to the next step, which must stay closed while the code is wrong.
  expect(await page.getByLabel(texts.BankAccountNumberFull).isVisible()).toBe(false);
  await code.fill("REF001");
  // The site doesn't respond to the check of the user name, so the form can't show yet that the name is taken.
  await changeSite("lost=checkUserNameAvailability");
  await fillIn(page, { [texts.username]: "pinenter" });
  await tap(page, texts.next);
  await page.getByLabel(texts.FullNameProfile).waitFor();
  // Each step starts at the top, even if it is longer than the screen.
  const form = page.locator("main").filter({ visible: true });
  await expect.poll(() => form.evaluate((main) => main.scrollTop)).toBe(0);
  // Lets the checks of user names be answered again before the form is sent.
  await changeSite("lost=");

  await fillIn(page, { [texts.FullNameProfile]: "Anna Maria", [texts.CaptchaHint]: "1234" });
  await page.getByRole("combobox", { name: texts.Bank }).tap();
  await page.getByRole("option", { name: "Ocean Bank" }).tap();
  await fillIn(page, { [texts.BankAccountNumberFull]: "1111111111" });
  await page.getByText(texts.TermsConditions2).tap();
  // Both the user name and the account number are unacceptable here. The form first returns to the
  // step with the name, and the message about the number appears once the player is back at the
  // bank details.
  await tap(page, texts.Register);
  await page.getByText("This user name is already taken.").waitFor();
  await fillIn(page, { [texts.username]: "pinanna" });
  await tap(page, texts.next);
  await page.getByLabel(texts.FullNameProfile).waitFor();
  // Going back and forward again must keep the corrected name.
  await pressBack();
  expect(await page.getByLabel(texts.username).inputValue()).toBe("pinanna");
  await tap(page, texts.next);
  await page.getByText("This account number is already registered.").waitFor();
  await fillIn(page, { [texts.BankAccountNumberFull]: "2345678901" });
  await tap(page, texts.Register);

  // Waiting begins before the PIN is typed, because the request may follow at once. Its value of 1
  // comes from the subscription box ticked in the first step.
  const subscription = page.waitForRequest(/ajaxUpdateEmailSubscription$/);
  await typePin(page, "135792");
  expect((await subscription).postDataJSON()).toEqual({ is_email_subscription: 1 });
  await page.getByText("IDR 0.00").waitFor();
  await logOut(page);
  await logIn(page, "pinanna", "sunny777");
  // The PIN chosen after the registration is now requested as the second part of the login.
  await typePin(page, "135792");
  await page.getByText("IDR 0.00").waitFor();
  expect(await secrets()).toEqual([]);
});

test("a registration form keeps its text when the guest's session expires, and can still be sent", async () => {
  const { page, changeSite } = await openSite({ settings: { register: "plain" } });
  await openRegistration(page);
  // Typing the captcha triggers this check. The wait is created before the fields are filled so
  // that a quick response isn't missed.
  const checked = page.waitForResponse("**/checkFormCaptcha");
  await fillIn(page, { ...createPlayerFields("annamaria"), [texts.CaptchaHint]: "1234" });
  await page.getByText(texts.TermsConditions2).tap();
  // The check must be answered within the old session. If the session ended earlier, the test
  // would cover a captcha that was never accepted.
  await checked;
  // The captcha and the form token become invalid with the guest's session.
  await changeSite("endSessions");
  await tap(page, texts.Register);
  await tap(page, "OK");
  // Only the captcha is typed again. The registration can succeed only if the other fields have
  // kept their text.
  await fillIn(page, { [texts.CaptchaHint]: "1234" });
  await tap(page, texts.Register);
  await page.getByText("IDR 0.00").waitFor();
});

test("a required change of user name or password can't be skipped with the menu or the back button", async () => {
  const { page, pressBack, changeSite } = await openSite();
  await logIn(page, "demosite2");
  const getHeading = (name: string) => page.getByRole("heading", { name });
  // Tries to leave through the menu and then with the back button. isVisible doesn't wait, so the
  // menu must have closed before the heading is checked.
  const expectToStayOn = async (title: string) => {
    await getHeading(title).waitFor();
    await tap(page, texts.Menu);
    await tap(page, texts.Promos);
    await page.getByRole("dialog", { name: texts.Menu }).waitFor({ state: "hidden" });
    expect(await getHeading(title).isVisible()).toBe(true);
    await pressBack();
    expect(await getHeading(title).isVisible()).toBe(true);
  };
  // This player has to change both the name and the password, and the name comes first.
  await expectToStayOn(texts.resetUserNameTitle);
  // A refused name must leave the form usable, because the next attempt is made in the same form.
  await fillIn(page, { [texts.username]: "demosite9" });
  await tap(page, texts.Submit);
  await page.getByRole("alertdialog").getByText("This user name is reserved.").waitFor();
  await tap(page, "OK");
  // After an invalid response, the client finds out from the player's data that the change was saved.
  await changeSite("garbage=forceResetUserName");
  await fillIn(page, { [texts.username]: "freeanna" });
  await tap(page, texts.Submit);
  await page.getByText(texts["Your user name has been changed."]).waitFor();
  // Closes the message, so that the form for the password can be used.
  await page.keyboard.press("Escape");

  await expectToStayOn(texts.resetPasswordTitle);
  await fillIn(page, { [texts.NewPassword]: "sunny777", [texts.RepeatPasswordMandatory]: "sunny777" });
  await page.keyboard.press("Enter");
  await tap(page, "OK");
  await page.getByText("IDR 500,000.00").waitFor();
  await logOut(page);
  // Logging in with the new name and the new password proves that the site has saved both.
  await logIn(page, "freeanna", "sunny777");
  await page.getByText("IDR 500,000.00").waitFor();
});

test("missing details are only requested until the player has saved them", async () => {
  const { page } = await openSite();
  await logIn(page, "details");
  // The mobile number is the demo player's, so the site refuses it. The second attempt replaces
  // just this field and relies on the others being kept.
  await fillIn(page, {
    [texts.username]: "detailed",
    [texts.Cellphone]: "81200000001",
    [texts.Email]: "new@example.org",
  });
  await tap(page, texts.Submit);
  await page.getByText("This mobile number is already in use.").waitFor();
  await fillIn(page, { [texts.Cellphone]: "81255500002" });
  await tap(page, texts.Submit);
  await page.getByText(texts["Your details have been updated."]).waitFor();
  // After a reload, the form could only stay away if the site itself has the details.
  await page.reload();
  await page.getByText("IDR 500,000.00").waitFor();
  // count doesn't wait, so it is read after the balance has appeared. Before that, zero could just
  // mean that the page was still loading.
  expect(await page.getByText(texts.please_update_the_details_below).count()).toBe(0);
});

test("after a change of the password, the login only accepts the new one", async () => {
  const { page } = await openSite();
  await logIn(page, "demo");
  await tap(page, texts["My Account"]);
  await page.getByRole("tab", { name: texts.ChangePassword }).tap();
  // Fills all three fields for every attempt, so it doesn't matter whether a refusal has cleared
  // them.
  const fillPasswords = (current: string) =>
    fillIn(page, {
      [texts.CurrentPassword]: current,
      [texts.NewPassword_star]: "sunny777",
      [texts.RepeatPasswordMandatory]: "sunny777",
    });
  await fillPasswords("wrong1234");
  await page.keyboard.press("Enter");
  await page.getByText("Your current password is wrong.").waitFor();
  await tap(page, "OK");
  await fillPasswords(password);
  await page.keyboard.press("Enter");
  await tap(page, "OK");
  // The panel closes automatically.
  await page.getByLabel(texts.CurrentPassword).waitFor({ state: "detached" });
  await logOut(page);
  // Without a third argument, logIn uses the old password, which must now be refused.
  await logIn(page, "demo");
  await page.getByText(texts["Nama pengguna atau Kata Sandi salah!"]).waitFor();
  // The user name is still in the form, so replacing the password is enough.
  await fillIn(page, { [texts.password]: "sunny777" });
  await page.keyboard.press("Enter");
  await page.getByText("IDR 1,250,000.50").waitFor();
});

test("two-factor login and a PIN can be enabled in the account panel, and are required at the next login", async () => {
  const { page } = await openSite();
  await logIn(page, "demo");
  await tap(page, texts["My Account"]);
  await tap(page, texts.two_factor);
  // Continuing without the tick must show a message instead of the next step.
  await tap(page, texts.continue);
  await page.getByText(texts["Please checkout above box if you want to proceed."]).waitFor();
  await page.getByRole("checkbox").check();
  await page.getByRole("textbox", { name: texts.verifaction_code_from_app }).tap();
  await page.keyboard.type("123456");
  await tap(page, texts.continue);
  await page.getByRole("button", { name: "OK" }).and(page.locator(":focus")).waitFor();
  // The next form is already shown behind the dialog and must not take the focus.
  await page.getByText(texts.disable, { exact: true }).waitFor();
  // Enter goes to the focused element. It closes the dialog only if the form behind it hasn't
  // taken the focus.
  await page.keyboard.press("Enter");
  await page.getByRole("button", { name: texts.disable }).waitFor();

  await tap(page, texts["My Account"]);
  await page.getByRole("switch").tap();
  await tap(page, texts.ResetPin);
  await typePin(page, "135792");
  await page.getByRole("dialog", { name: texts["My Account"] }).waitFor({ state: "hidden" });
  await logOut(page);
  // Both protections are now active. The code from the app is requested first, then the PIN, and
  // the balance appears after both.
  await logIn(page, "demo");
  await page.getByRole("textbox", { name: texts.verifaction_code_from_app }).tap();
  await page.keyboard.type("123456");
  await page.getByRole("button", { name: texts.submit, exact: true }).tap();
  await typePin(page, "135792");
  await page.getByText("IDR 1,250,000.50").waitFor();
});
