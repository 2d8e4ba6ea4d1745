/*
 * Browses the game categories the way a player does: choosing providers, searching, filtering,
 * starting games and going back. The helpers consider visible elements only, because other pages
 * of the client can stay in the document while hidden. Two tests depend on a strict order: one
 * delivers a held list after another provider was chosen, the other reads a scroll position before
 * leaving the category.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { getGameFrame, openCategory } from "./games.ts";
import { texts } from "./texts.ts";
import { holdRequest } from "./waiting.ts";

/**
 * With a regular expression, exact has no effect. /^Golden Lantern/ therefore also finds a button
 * whose name continues after these words, while the plain string must match completely.
 */
const getButton = (page: Page, name: string | RegExp) =>
  page.getByRole("button", { name, exact: true }).filter({ visible: true });

const getScrollPosition = (page: Page) =>
  page
    .locator("main")
    .filter({ visible: true })
    .evaluate((main) => main.scrollTop);

test("a guest searches and filters slot games, and plays one in demo mode", async () => {
  const { page, errors } = await openSite();
  await openCategory(page, texts.slots);
  await getButton(page, "Ruby Reels").tap();
  await getButton(page, /^Golden Lantern/).waitFor();

  await getButton(page, texts.Search).tap();
  // Types without tapping the field, so opening the search must have focused it. The leading space
  // and the capitals mustn't affect the result.
  await page.keyboard.type(" DRAGON");
  // The list is already filtered while the player types.
  await page.getByText("Golden Lantern", { exact: true }).waitFor({ state: "detached" });
  await page.keyboard.press("Enter");
  // Enter closes the search field, but the list stays filtered.
  await page.getByRole("searchbox").waitFor({ state: "detached" });
  expect(await getButton(page, /Dragon/).count()).toBe(4);

  await getButton(page, texts.selectFilter).tap();
  await page.getByLabel("Popular").check();
  await getButton(page, texts.Apply).tap();
  // Golden Lantern doesn't contain the searched word, so its return shows that the filter has
  // replaced the search.
  await getButton(page, /^Golden Lantern/).waitFor();
  await getButton(page, `${texts.selectFilter}: Popular`).waitFor();
  expect(await getButton(page, "Silver Dragon").count()).toBe(0);

  await getButton(page, /^Golden Lantern/).tap();
  await getButton(page, texts.Demo).tap();
  const game = page.frameLocator("iframe");
  await game.getByText("Play for fun").waitFor();
  await game.getByText("Golden Lantern").waitFor();
  expect(errors).toEqual([]);
});

test("the games of the last selected provider are shown, even if another provider's list arrives later", async () => {
  const { page } = await openSite({ player: "demo" });
  await openCategory(page, texts.slots);
  // The hold must be in place before the provider is tapped, or its list would arrive at once.
  const sendLateList = await holdRequest(page, "**/slots/turtle-bay");
  await getButton(page, "Turtle Bay").tap();
  await page.getByRole("status", { name: texts.Loading }).waitFor();
  await getButton(page, "Grand Arcade").tap();
  await getButton(page, /^Golden Lantern/).waitFor();
  const lateResponse = page.waitForResponse("**/slots/turtle-bay");
  sendLateList();
  // Waits for the complete body. Otherwise the checks below could run before the late list had a
  // chance to replace the current one.
  await (await lateResponse).finished();
  // The late list has only 24 games, and "Golden Dragon 9" isn't one of them.
  await getButton(page, texts.Search).tap();
  await page.keyboard.type("golden dragon 9");
  // The search field must not cover the game.
  await getButton(page, "Golden Dragon 9").tap();
  await getButton(page, texts.Demo).waitFor();
  await getButton(page, texts["Play now"]).tap();
  await getGameFrame(page, "Golden Dragon 9").getByText("Play for money").waitFor();
});

test("the Tab key moves through a long list of games in both directions without skipping any", async () => {
  const { page } = await openSite();
  await openCategory(page, texts.slots);
  await getButton(page, "Grand Arcade").tap();
  await getButton(page, "Golden Lantern").focus();
  const readFocusedText = () => page.evaluate(() => document.activeElement?.textContent);
  // Each press must move on by exactly one game, so 40 presses lead from the first to the 41st. A
  // skipped game would end the walk at a different name.
  for (let game = 0; game < 40; game++) await page.keyboard.press("Tab");
  expect(await readFocusedText()).toBe("Royal Phoenix");
  for (let game = 0; game < 40; game++) await page.keyboard.press("Shift+Tab");
  expect(await readFocusedText()).toBe("Golden Lantern");
});

test("a message replaces the games if the provider is closed for the player", async () => {
  const { page } = await openSite({ player: "barred" });
  await openCategory(page, texts.slots);
  await getButton(page, "Jester Studio").tap();
  // Another provider still shows its games to this player, so the message below concerns the
  // closed provider alone.
  await getButton(page, "Silver Dragon").waitFor();
  await getButton(page, "Clover Play").waitFor();
  await getButton(page, "Cherry Orchard").tap();
  await page.getByText(texts.pgidError).waitFor();
});

test("after opening a group of games, going back restores the category and its scroll position", async () => {
  const { page, pressBack } = await openSite({ player: "demo", height: 480 });
  await openCategory(page, texts.casino);
  // A tap would scroll the button into view by itself. Doing it beforehand keeps the noted
  // position valid when the group is opened.
  await getButton(page, "Casino Collection").scrollIntoViewIfNeeded();
  const before = await getScrollPosition(page);
  await getButton(page, "Casino Collection").tap();
  await getButton(page, "Casino Collection Noon").waitFor();
  // The group has to start at the top instead of taking over the position of the category.
  expect(await getScrollPosition(page)).toBe(0);
  await pressBack();
  // The position is compared after the games are back, since an empty page couldn't be scrolled
  // that far.
  await getButton(page, "Golden Hall").waitFor();
  expect(await getScrollPosition(page)).toBe(before);
});
