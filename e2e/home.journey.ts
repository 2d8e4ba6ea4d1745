import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { openCategory } from "./games.ts";
import { texts } from "./texts.ts";
import { holdRequest } from "./waiting.ts";

test("a guest closes the greeting, taps a game, logs in, and the same tile starts it", async () => {
  const { page, address } = await openSite({ settings: { popup: "picture" }, oldest: true, unopened: true });
  const greeting = page.getByRole("dialog", { name: texts.Promotion });
  // A picture that came after it would push the cross from under the finger.
  const sendPicture = await holdRequest(page, "**/popup/*");
  await Promise.all([page.waitForRequest("**/popup/*"), page.goto(address)]);
  expect(await greeting.count()).toBe(0);
  sendPicture();
  await greeting.getByRole("button", { name: texts.Close }).tap();
  await greeting.waitFor({ state: "hidden" });
  // Not at its first button.
  await page.waitForFunction(() => document.activeElement?.tagName === "MAIN");

  const tile = page.getByRole("button", { name: "Golden Hall" });
  // Whoever has just pushed the row taps before it has rested.
  const taps = await tile.evaluate(async (element) => {
    element.closest("section")?.scrollBy(1, 0);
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

  await tile.tap();
  await page.locator('iframe[title="Golden Hall"]').waitFor();
});

test("without the home view everything above it works, and Retry brings the rest", async () => {
  const { page, change } = await openSite({ settings: { home: "fails" } });
  const retry = page.getByRole("button", { name: texts.Retry });
  await retry.waitFor();
  await page.getByRole("button", { name: "Welcome bonus" }).waitFor();
  await openCategory(page, texts.Casino);
  // Whoever comes back has it asked for once more.
  const failedAgain = page.waitForResponse("**/getHomeView");
  await page.getByRole("button", { name: texts.MenuHome }).last().tap();
  await failedAgain;
  await change("home=full");
  await retry.tap();
  await page.getByRole("heading", { name: texts["Hot Games"] }).waitFor();
  expect(await retry.count()).toBe(0);
});

test("the jackpot is the amount that was sent, and isn't asked for again at once", async () => {
  const { page } = await openSite();
  let asked = 0;
  page.on("request", (request) => {
    if (request.url().endsWith("getPokerJackpotAmt")) asked++;
  });
  const amount = page.getByRole("main").getByText(/^IDR 8,245,\d{3},\d{3}\.00$/);
  await amount.waitFor();
  await page.getByRole("button", { name: texts.Promos }).tap();
  await page.getByRole("button", { name: texts.MenuHome }).last().tap();
  await amount.waitFor();
  expect(asked).toBeLessThanOrEqual(1);
});

test("a search on the last page finds games of all pages", async () => {
  const { page } = await openSite({ settings: { template: "belmot", theme: "14" } });
  await page.getByRole("tab", { name: texts.Hot, exact: true }).tap();
  await page.getByText("Page 1 / 2").waitFor();
  await page.getByText("Page 1 / 2").locator("..").getByRole("button", { name: texts.Next }).tap();
  await page.getByText("Page 2 / 2").waitFor();
  await page.getByRole("searchbox", { name: texts.Search }).fill(" lantern ");
  await page.getByRole("button", { name: "Lantern Olympus" }).waitFor();
  await page.getByText("Page 1 / 1").waitFor();
});

test("banners can be seen and lead to pages of the client", async () => {
  const { page } = await openSite();
  const banners = page.getByRole("region", { name: texts.Banners });
  const picture = banners.locator("img").first();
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
