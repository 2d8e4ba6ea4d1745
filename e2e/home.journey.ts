/*
 * Checks the home page for guests and returning players: the welcome pop-up, game tiles, banners,
 * jackpot, game search and recovery after a failed request. The tests start with openSite, whose
 * settings choose how the site behaves, and changeSite alters that behaviour midway. Where timing
 * matters, a request is held back or a wait is started before the action that triggers it.
 */
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { openCategory } from "./games.ts";
import { texts } from "./texts.ts";
import { holdRequest } from "./waiting.ts";

test("a guest closes the welcome pop-up, taps a game and logs in, and then the same tile starts the game", async () => {
  // With a blank page, the hold on the picture can be set up before the site is opened.
  const { page, address } = await openSite({ settings: { popup: "picture" }, oldBrowser: true, blank: true });
  const popup = page.getByRole("dialog", { name: texts.Promotion });
  // The pop-up must wait for its image. If the image appeared later, it would move the close button away from the
  // player's finger.
  const sendPicture = await holdRequest(page, "**/popup/*");
  // The picture may be requested before goto has finished, so both waits have to run together.
  await Promise.all([page.waitForRequest("**/popup/*"), page.goto(address)]);
  // count doesn't wait. The picture is known to be requested but still held, so the dialog must be
  // absent at this moment.
  expect(await popup.count()).toBe(0);
  sendPicture();
  await popup.getByRole("button", { name: texts.Close }).tap();
  await popup.waitFor({ state: "hidden" });
  // The page itself gets the focus, not its first button.
  await page.waitForFunction(() => document.activeElement?.tagName === "MAIN");

  const tile = page.getByRole("button", { name: "Golden Hall" });
  // Tiles must react to taps while the row is still scrolling.
  const taps = await tile.evaluate(async (element) => {
    element.closest("section")?.scrollBy(1, 0);
    // Three frames give the page time to handle the scroll event and update its styles before they
    // are read.
    for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
    return getComputedStyle(element).pointerEvents;
  });
  expect(taps).toBe("auto");
  await tile.tap();
  await page.getByText(texts["Please login to continue"]).waitFor();
  await page.getByRole("button", { name: texts.Ok }).tap();
  await page.getByLabel(texts.username).fill("demo");
  await page.getByLabel(texts.password, { exact: true }).fill("demo1234");
  await page.keyboard.press("Enter");
  await page.getByText("IDR 1,250,000.50").first().waitFor();
  expect(await page.getByRole("button", { name: texts.Join }).count()).toBe(0);

  // The locator is resolved again at every use, so it finds the tile even if the login has
  // rendered the row anew.
  await tile.tap();
  await page.locator('iframe[title="Golden Hall"]').waitFor();
});

test("if the home page's content can't be loaded, banners and categories still work, and Retry loads the rest", async () => {
  const { page, changeSite } = await openSite({ settings: { home: "fails" } });
  const retry = page.getByRole("button", { name: texts.Retry });
  await retry.waitFor();
  await page.getByRole("button", { name: "Welcome bonus" }).waitFor();
  await openCategory(page, texts.Casino);
  // Returning to the home page repeats the failed request.
  const failedAgain = page.waitForResponse("**/getHomeView");
  await page.getByRole("button", { name: texts.MenuHome }).last().tap();
  await failedAgain;
  // The site is repaired after the second failure. Otherwise the repeated request would succeed,
  // and Retry would have nothing to do.
  await changeSite("home=full");
  await retry.tap();
  await page.getByRole("heading", { name: texts["Hot Games"] }).waitFor();
  expect(await retry.count()).toBe(0);
});

test("the home page shows the site's jackpot, and doesn't request it again if the player returns soon", async () => {
  const { page } = await openSite();
  // Counting starts after the page has been opened, so the first request may or may not be
  // included. Zero and one both pass, two fails.
  let requestCount = 0;
  page.on("request", (request) => {
    if (request.url().endsWith("getPokerJackpotAmt")) requestCount++;
  });
  // The last six digits before the decimals may vary: IDR 8,245,000,000.00 and IDR
  // 8,245,999,999.00 both match.
  const amount = page.getByRole("main").getByText(/^IDR 8,245,\d{3},\d{3}\.00$/);
  await amount.waitFor();
  await page.getByRole("button", { name: texts.Promos }).tap();
  await page.getByRole("button", { name: texts.MenuHome }).last().tap();
  await amount.waitFor();
  expect(requestCount).toBeLessThanOrEqual(1);
});

test("a search on the last page of the games finds games of all pages", async () => {
  const { page } = await openSite({ settings: { template: "belmot", theme: "14" } });
  await page.getByRole("tab", { name: texts.Hot, exact: true }).tap();
  await page.getByText("Page 1 / 2").waitFor();
  // Goes up to the parent of the page number, so that the Next button beside it is tapped and not
  // another one.
  await page.getByText("Page 1 / 2").locator("..").getByRole("button", { name: texts.Next }).tap();
  await page.getByText("Page 2 / 2").waitFor();
  await page.getByRole("searchbox", { name: texts.Search }).fill(" lantern ");
  await page.getByRole("button", { name: "Lantern Olympus" }).waitFor();
  // The search starts on page 2, so it must also return to the first page of the shorter result.
  await page.getByText("Page 1 / 1").waitFor();
});

test("banners are visible and open pages of the client", async () => {
  const { page } = await openSite();
  const banners = page.getByRole("region", { name: texts.Banners });
  const picture = banners.locator("img").first();
  // Playwright regards a fully transparent picture as visible, so the opacity has to be checked
  // separately.
  await expect.poll(() => picture.evaluate((image) => getComputedStyle(image).opacity)).toBe("1");
  await banners.getByRole("button", { name: "Welcome bonus" }).tap();
  await page.getByRole("dialog").getByRole("button", { name: texts.Close }).tap();
  await page.getByRole("heading", { name: texts.Promos }).waitFor();
  await page.getByRole("button", { name: texts.MenuHome }).last().tap();
  await banners.getByRole("button", { name: "Page 3" }).tap();
  await banners.getByRole("button", { name: "New players" }).tap();
  const code = page.getByLabel(texts["Refferal / Affiliate Code"]);
  await expect.poll(() => code.inputValue()).toBe("REF001");
});
