import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { gameFrame, openCategory } from "./games.ts";
import { texts } from "./texts.ts";

const button = (page: Page, name: string | RegExp) =>
  page.getByRole("button", { name, exact: true }).filter({ visible: true });

const position = (page: Page) =>
  page
    .locator("main")
    .filter({ visible: true })
    .evaluate((main) => main.scrollTop);

test("a guest finds a slot game and tries it", async () => {
  const { page, faults } = await openSite();
  await openCategory(page, texts.slots);
  await button(page, "Ruby Reels").tap();
  await button(page, /^Golden Lantern/).waitFor();

  await button(page, texts.Search).tap();
  await page.keyboard.type(" DRAGON");
  // The games follow while the field is open.
  await page.getByText("Golden Lantern", { exact: true }).waitFor({ state: "detached" });
  await page.keyboard.press("Enter");
  await page.getByRole("searchbox").waitFor({ state: "detached" });
  expect(await button(page, /Dragon/).count()).toBe(4);

  await button(page, texts.selectFilter).tap();
  await page.getByLabel("Popular").check();
  await button(page, texts.Apply).tap();
  await button(page, /^Golden Lantern/).waitFor();
  await button(page, `${texts.selectFilter}: Popular`).waitFor();
  expect(await button(page, "Silver Dragon").count()).toBe(0);

  await button(page, /^Golden Lantern/).tap();
  await button(page, texts.Demo).tap();
  const game = page.frameLocator("iframe");
  await game.getByText("Play for fun").waitFor();
  await game.getByText("Golden Lantern").waitFor();
  expect(faults).toEqual([]);
});

test("only the games of the provider chosen last are shown", async () => {
  const { page } = await openSite({ player: "demo" });
  await openCategory(page, texts.slots);
  const late = page.waitForResponse("**/slots/turtle-bay");
  await button(page, "Turtle Bay").tap();
  await page.getByRole("status", { name: texts.Loading }).waitFor();
  await button(page, "Grand Arcade").tap();
  await button(page, /^Golden Lantern/).waitFor();
  await (await late).finished();
  // The late list has two dozen games, this one goes on.
  await button(page, texts.Search).tap();
  await page.keyboard.type("golden dragon 9");
  // The field leaves the games in reach.
  await button(page, "Golden Dragon 9").tap();
  await button(page, texts.Demo).waitFor();
  await button(page, texts["Play now"]).tap();
  await gameFrame(page, "Golden Dragon 9").getByText("Play for money").waitFor();
});

test("a keyboard goes through a long list as fast as it likes, and back", async () => {
  const { page } = await openSite();
  await openCategory(page, texts.slots);
  await button(page, "Grand Arcade").tap();
  await button(page, "Golden Lantern").focus();
  const focused = () => page.evaluate(() => document.activeElement?.textContent);
  for (let game = 0; game < 40; game++) await page.keyboard.press("Tab");
  expect(await focused()).toBe("Royal Phoenix");
  for (let game = 0; game < 40; game++) await page.keyboard.press("Shift+Tab");
  expect(await focused()).toBe("Golden Lantern");
});

test("a player for whom the providers are closed is told so in place of the games", async () => {
  const { page } = await openSite({ player: "barred" });
  await openCategory(page, texts.slots);
  await button(page, "Jester Studio").tap();
  await button(page, "Silver Dragon").waitFor();
  await button(page, "Clover Play").waitFor();
  await button(page, "Cherry Orchard").tap();
  await page.getByText(texts.pgidError).waitFor();
});

test("games that came in place of one give way to the category's own", async () => {
  const { page, back } = await openSite({ player: "demo", height: 480 });
  await openCategory(page, texts.casino);
  await button(page, "Casino Collection").scrollIntoViewIfNeeded();
  const before = await position(page);
  await button(page, "Casino Collection").tap();
  await button(page, "Casino Collection Noon").waitFor();
  expect(await position(page)).toBe(0);
  await back();
  await button(page, "Golden Hall").waitFor();
  expect(await position(page)).toBe(before);
});
