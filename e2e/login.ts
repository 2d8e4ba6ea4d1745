/*
 * Helpers with which browser tests log a player in and out and type a PIN, acting on the page's
 * visible controls.
 */
import type { Page } from "playwright-core";
import { texts } from "./texts.ts";

/** Password of all test accounts. */
export const password = "demo1234";

/** Only guests see this button. `exact` excludes "Two-factor login" in a player's account panel. */
export const getLoginButton = (page: Page) =>
  page.getByRole("button", { name: texts.login, exact: true }).first();

export const openLoginForm = (page: Page) => getLoginButton(page).tap();

/**
 * Resolves right after Enter is pressed, so the caller has to wait for a sign of the login.
 */
export const logIn = async (page: Page, userName: string, enteredPassword = password) => {
  await openLoginForm(page);
  await page.getByLabel(texts.username).fill(userName);
  await page.getByLabel(texts.password, { exact: true }).fill(enteredPassword);
  await page.keyboard.press("Enter");
};

export const logOut = async (page: Page) => {
  await page.getByRole("button", { name: texts["My Account"] }).first().tap();
  await page.getByRole("button", { name: texts.Logout }).tap();
  await getLoginButton(page).waitFor();
};

export const typePin = async (page: Page, pin: string) => {
  // Without `exact`, "1" would also match a button such as "10".
  for (const digit of pin) await page.getByRole("button", { name: digit, exact: true }).tap();
  await page.getByRole("button", { name: texts.SubmitHint }).tap();
};
