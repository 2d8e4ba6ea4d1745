import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { game, gameFrame, openCategory } from "./games.ts";
import { texts } from "./texts.ts";

test("a guest is asked to log in; then the same tile starts the game, and the balance is new afterwards", async () => {
  const { page } = await openSite();
  await openCategory(page, texts.Casino);
  await game(page, "Golden Hall").tap();
  await page.getByLabel(texts.username).fill("demo");
  await page.getByLabel(texts.password, { exact: true }).fill("demo1234");
  await page.keyboard.press("Enter");
  await page.getByText("IDR 1,250,000.50").first().waitFor();

  await openCategory(page, texts.Casino);
  await game(page, "Golden Hall").tap();
  // Chromium 150 counts the place of a sandboxed frame twice for a finger, and misses; not so for a mouse.
  await gameFrame(page, "Golden Hall").getByRole("button", { name: "Spin" }).press("Enter");
  await gameFrame(page, "Golden Hall").getByText("IDR 1,245,000.50").waitFor();

  // "No" leads back into the game.
  await page.getByRole("button", { name: texts.Close }).tap();
  await page.getByRole("button", { name: texts.No, exact: true }).tap();
  await page.waitForFunction(() => document.activeElement?.tagName === "IFRAME");
  await page.getByRole("button", { name: texts.Close }).tap();
  await page.getByRole("button", { name: texts.Yes }).tap();
  await page.getByText("IDR 1,245,000.50").waitFor();
  expect(await page.locator("iframe").count()).toBe(0);
  expect(await page.getByRole("heading", { name: texts.Casino }).isVisible()).toBe(true);
});

test("money goes into a game's wallet: ZUD starts the game, IDN waits for the player", async () => {
  const { page } = await openSite({ player: "demo", translated: true });
  await openCategory(page, texts.Casino);
  await game(page, "ZUD Live Casino").tap();
  const dialog = page.getByRole("dialog");
  await dialog.getByRole("textbox", { name: texts.Amount }).fill("50000");
  await dialog.getByText("IDR 1,200,000.50").waitFor();
  await dialog.getByRole("button", { name: texts.Submit }).tap();
  await gameFrame(page, "ZUD Live Casino").getByText("IDR 125,000.00").waitFor();
  await page.getByRole("button", { name: texts.Close }).tap();
  await page.getByRole("button", { name: texts.Yes }).tap();
  await page.getByText("IDR 1,200,000.50").waitFor();

  await page.getByRole("button", { name: texts.MenuHome }).last().tap();
  await openCategory(page, texts.p2p);
  await game(page, "IDN Poker").tap();
  await dialog.getByRole("button", { name: texts.More }).tap();
  await dialog.getByRole("button", { name: texts.Submit }).tap();
  await page.getByText("went to your IDN wallet").last().waitFor();
  await page.getByRole("button", { name: "OK" }).tap();
  await dialog.getByText("Max 1,195,000").waitFor();
  await dialog.getByRole("button", { name: /Play now$/ }).tap();
  await gameFrame(page, "IDN Poker").getByText("IDR 5,000.00").waitFor();
});

test("without network a game says so, and the next tap starts it", async () => {
  const { page } = await openSite({ player: "demo" });
  await openCategory(page, texts.Casino);
  await page.waitForLoadState("networkidle");
  await page.route("**/casino/golden-hall", (route) => route.abort());
  await game(page, "Golden Hall").tap();
  await page.getByText(texts["Please check your network connectivity and try again"]).waitFor();
  await page.getByRole("button", { name: "OK" }).tap();
  await page.unroute("**/casino/golden-hall");
  await game(page, "Golden Hall").tap();
  await gameFrame(page, "Golden Hall").getByRole("button", { name: "Spin" }).waitFor();
});

test("a foreign game asks in sight before it is left; its own way back to the site closes it without a word", async () => {
  const { page, back } = await openSite({ player: "demo", settings: { games: "foreign" } });
  await openCategory(page, texts.Casino);
  await game(page, "Golden Hall").tap();
  const frame = gameFrame(page, "Golden Hall");
  await frame.getByRole("button", { name: "Spin" }).press("Enter");
  await frame.getByText("IDR 1,245,000.50").waitFor();
  await frame.getByRole("button", { name: "Fullscreen" }).press("Enter");
  await page.waitForFunction(() => document.fullscreenElement?.tagName === "IFRAME");
  await back();
  await page.getByRole("button", { name: texts.No, exact: true }).tap();

  await frame.getByRole("link", { name: "Home" }).press("Enter");
  await page.locator("iframe").waitFor({ state: "detached" });
  await page.getByText("IDR 1,245,000.50").waitFor();
  expect(await page.getByRole("alertdialog").count()).toBe(0);
});
