/*
 * Checks how the client behaves around its pages: menus, the back button, scroll position, focus,
 * error messages, layout and double taps. Each test opens its own site, and some change the site's
 * state while the client is running to provoke a message. The helpers build locators that are
 * evaluated anew at each use, so they stay valid while the client replaces its screens. Checks
 * that read a value once, such as a count, come after a wait that makes the result final.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { fillText, texts } from "./texts.ts";
import { clickUntil } from "./waiting.ts";

const getHomeText = (page: Page) => page.getByText("Welcome to the Demo Site!").first();
/**
 * The role "dialog" doesn't match elements with the role "alertdialog", so both are needed to
 * count everything that is open.
 */
const getDialogs = (page: Page) => page.getByRole("dialog").or(page.getByRole("alertdialog"));
const waitUntilAllClosed = (page: Page) => expect.poll(() => getDialogs(page).count()).toBe(0);
const tapButton = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).first().tap();

/**
 * Taps the given names in order, so a sub-menu entry needs its parent first, as in "MenuGames" and
 * then "slots". The last tap must close the menu by itself, otherwise the final wait fails.
 */
const tapInMenu = async (page: Page, ...names: string[]) => {
  await tapButton(page, texts.Menu);
  const menu = page.getByRole("dialog", { name: texts.Menu });
  // Finds entries by their text, because the name of a button also contains its badge.
  for (const name of names) await menu.getByText(name, { exact: true }).tap();
  await menu.waitFor({ state: "hidden" });
};

test("every entry of the side menu opens a page or dialog, and the back button returns to the home page", async () => {
  const { page, pressBack, errors } = await openSite({ settings: { template: "fennic" } });
  const main = page.getByRole("main");
  await getHomeText(page).waitFor();
  // Each inner list is one path through the menu, passed on as the names to tap.
  for (const entry of [
    ["Tournament"],
    [texts.Promos],
    [texts.MenuReferral],
    [texts["Hasil Togel"]],
    [texts.MenuInfo],
    [texts.MenuContactUs],
    [texts.ComplaintForm],
    // All game categories use the same page, so two are enough.
    [texts.MenuGames, texts.slots],
    [texts.MenuGames, texts["e-games"]],
  ]) {
    await tapInMenu(page, ...entry);
    // Without this wait, a heading of the home page could pass for the heading of the new page.
    await getHomeText(page).waitFor({ state: "hidden" });
    await main.getByRole("heading").first().waitFor();
    // The error text is counted only once and without waiting, so loading must have ended before.
    await expect.poll(() => main.getByRole("status", { name: texts.Loading }).count()).toBe(0);
    expect(await page.getByText(texts["Something went wrong!"]).count(), entry.join()).toBe(0);
    await pressBack();
    await getHomeText(page).waitFor();
  }

  await tapInMenu(page, texts.MenuLanguage);
  await page.getByRole("button", { name: "Thai" }).waitFor();
  await pressBack();
  await waitUntilAllClosed(page);

  await tapInMenu(page, "Partners");
  await page.frameLocator("iframe").locator("body").waitFor();
  await pressBack();
  // Going back from the embedded page asks for confirmation first, unlike the language dialog
  // above, which closes at once.
  await tapButton(page, texts.Yes);
  await waitUntilAllClosed(page);
  await getHomeText(page).waitFor();
  expect(errors.filter((error) => error.startsWith("uncaught"))).toEqual([]);
});

test("going back restores the scroll position, and a form keeps its text during a connection error", async () => {
  const { page, pressBack } = await openSite();
  // Matches whichever main element is visible at the time, so the same locator serves both the
  // home page and the page opened from it.
  const main = page.locator("main:visible");
  await getHomeText(page).waitFor();
  await page.waitForLoadState("networkidle");
  // Called repeatedly until the page is long enough to be scrolled. Waits for the next frame, in which browsers fire
  // the scroll event.
  const scrollDown = () =>
    main.evaluate(async (element) => {
      // The browser limits the position to what the page's length allows, so a result below 300
      // means that the content is still too short.
      element.scrollTo(0, 300);
      await new Promise(requestAnimationFrame);
      return element.scrollTop;
    });
  await expect.poll(scrollDown).toBe(300);
  await tapInMenu(page, texts.MenuGames, texts.slots);
  await page.getByRole("heading", { name: texts.slots }).waitFor();
  expect(await main.evaluate((element) => element.scrollTop)).toBe(0);
  await pressBack();
  await getHomeText(page).waitFor({ state: "attached" });
  // Polled, because the position may be restored slightly after the page is back.
  await expect.poll(() => main.evaluate((element) => element.scrollTop)).toBe(300);

  await tapButton(page, texts.login);
  const name = page.getByLabel(texts.username);
  await name.fill("half");
  await page.context().setOffline(true);
  await page.getByText(texts["Connection Error"]).waitFor();
  // The back button must not close anything behind the connection error.
  await pressBack();
  await page.context().setOffline(false);
  await page.getByText(texts["Connection Error"]).waitFor({ state: "hidden" });
  // Types into whatever has the focus instead of filling the field. "half" only becomes "halfway"
  // if the text was kept and the focus is back in the field.
  await page.keyboard.type("way");
  expect(await name.inputValue()).toBe("halfway");
});

test("a message is shown if the site doesn't respond, is under maintenance or has moved", async () => {
  const { page, changeSite } = await openSite({ settings: { down: "1" } });
  await page.getByText(texts["Connection Error"]).waitFor();
  await changeSite("down=0");
  // The client also retries automatically, so the button may disappear.
  await clickUntil(page.getByRole("button", { name: texts.Retry }), getHomeText(page));

  // Each round restores its setting before the next one starts, so only one condition applies at a
  // time. The page isn't reloaded afterwards, so the last message is still there when the loop
  // ends.
  for (const [setting, text, restored] of [
    ["status=0", texts.maintenanceMsgHeader1, "status=1"],
    ["gone=1", "410", "gone=0"],
  ] as const) {
    await changeSite(setting);
    await page.reload();
    await page.getByText(text).first().waitFor();
    await changeSite(restored);
  }
  await tapButton(page, texts.MenuHome);
  await getHomeText(page).waitFor();
});

test("after the message that the site has moved, the focus returns to the account button", async () => {
  const { page, changeSite } = await openSite({ player: "demo" });
  // Combined with ":focus" at the end, this matches only while the button itself has the focus.
  const account = page.getByRole("button", { name: texts["My Account"] });
  await account.tap();
  await changeSite("gone=1");
  const panel = page.getByRole("dialog", { name: texts["My Account"] });
  const notice = page.getByRole("alert").filter({ hasText: "410" });
  await clickUntil(panel.getByRole("button", { name: texts["Refresh balance"] }), notice);
  await changeSite("gone=0");
  // Repeated, because a pending response may show the message again.
  await clickUntil(notice.getByRole("button", { name: texts.MenuHome }), account.and(page.locator(":focus")));
});

test("the quick menus lead to the player's wallet pages and disappear when the session expires", async () => {
  const { page, pressBack, changeSite } = await openSite({ player: "demo" });
  await page.getByRole("img", { name: fillText("{count} unread", 3) }).waitFor();
  await tapButton(page, texts.MenuFunds);
  const quick = page.getByRole("dialog", { name: texts.MenuFunds });
  await quick.waitFor();
  await tapButton(page, texts.LiveChat);
  await quick.waitFor({ state: "hidden" });
  await page.getByRole("dialog", { name: texts.MenuContactUs }).waitFor();
  await tapButton(page, texts.MenuFunds);
  await quick.getByRole("button", { name: texts.MenuHistory }).tap();
  await getHomeText(page).waitFor({ state: "hidden" });

  await changeSite("endSessions");
  await clickUntil(
    page.getByRole("button", { name: texts["Refresh balance"] }),
    page.getByText(texts["Session Expired"]),
  );
  // The message about the session must be the only dialog left, not stacked on another one.
  expect(await getDialogs(page).count()).toBe(1);
  await page.keyboard.press("Escape");
  await getHomeText(page).waitFor();
  expect(await page.getByRole("button", { name: texts.MenuFunds }).count()).toBe(0);
  // On the home page the first press only shows a hint, which also proves that no closed dialog or
  // page is left to go back to.
  await pressBack();
  await page.getByText(texts["Press again to exit"]).waitFor();
});

test("nothing in the header and the menus is cut off on screens from 320 to 1280 pixels", async () => {
  const { page } = await openSite({ player: "demo" });
  const menu = page.getByRole("dialog", { name: texts.Menu });
  await getHomeText(page).waitFor();
  /** Texts of elements in the header and the menus that are cut off or outside the screen. */
  const findOverflow = () =>
    page.evaluate(() => {
      // Measures against the body instead of the window, with a tolerance of 1 pixel for rounding.
      // If the body spans 0 to 320, a button that ends at 321 passes and one that ends at 322 is
      // reported.
      const phone = document.body.getBoundingClientRect();
      const offScreen = [...document.querySelectorAll("header, nav, nav button, header button")].filter(
        (one) => {
          const { left, right, width } = one.getBoundingClientRect();
          return (
            width > 0 && (left < phone.left - 1 || right > phone.right + 1) && !one.closest("main, [inert]")
          );
        },
      );
      // Text is cut off if the content is wider than its box. Inline and hidden elements have a
      // client width of 0 and are skipped.
      const cut = [...document.querySelectorAll("nav button span, h1, h2")].filter(
        (one) => one.scrollWidth > one.clientWidth + 1 && one.clientWidth > 0 && !one.closest("main"),
      );
      return [...offScreen, ...cut].map((one) => one.textContent).concat(scrollX ? "page" : []);
    });
  for (const width of [320, 360, 390, 430, 1280]) {
    await page.setViewportSize({ width, height: 700 });
    // Polls until the layout has settled.
    await expect.poll(findOverflow, { message: `${width}` }).toEqual([]);
    await tapButton(page, texts.Menu);
    await menu.getByRole("button", { name: texts.MenuGames }).tap();
    await menu.getByRole("button", { name: texts.slots }).waitFor();
    await expect.poll(findOverflow, { message: `menu at ${width}` }).toEqual([]);
    await page.keyboard.press("Escape");
    await menu.waitFor({ state: "hidden" });
  }
});

test("the Tab key moves from a menu entry into its sub-menu, and a tap on the menu's empty area closes it", async () => {
  const { page } = await openSite({ player: "demo" });
  await tapButton(page, texts.Menu);
  const menu = page.getByRole("dialog", { name: texts.Menu });
  // Pressing a key through a locator focuses the element first, so the Tab key below starts from
  // this entry.
  await menu.getByRole("button", { name: texts.MenuFunds }).press("Enter");
  await menu.getByRole("button", { name: texts.MenuDeposit }).waitFor();
  await page.keyboard.press("Tab");
  expect(await page.evaluate(() => document.activeElement?.textContent)).toBe(texts.MenuDeposit);
  // Waits until the entry can be tapped.
  await menu.getByRole("button", { name: texts.MenuDeposit }).tap({ trial: true });
  // A fixed position that must stay within the menu's empty area. An entry placed there would
  // receive the tap instead.
  await page.touchscreen.tap(140, 800);
  await menu.waitFor({ state: "hidden" });
});

test("a double tap only triggers one click if the first tap changes the screen, even on a busy phone", async () => {
  const { page, address } = await openSite({ player: "demo", blank: true });
  // The clock must be replaced before the client is loaded, so that its timers use the simulated
  // time from the start.
  await page.clock.install();
  await page.goto(address);
  const account = page.getByRole("dialog", { name: texts["My Account"] });
  const slots = page
    .getByRole("navigation", { name: texts.MenuGames })
    .getByRole("button", { name: texts.slots });
  // Waits until the splash screen no longer covers the button.
  await page.getByRole("button", { name: texts["My Account"] }).tap({ trial: true });
  // The array lives in the page and records the clicks that bubble up to the body. A click that
  // the client stops earlier isn't counted.
  const taps = await page.evaluateHandle(() => {
    const reached: EventTarget[] = [];
    document.body.addEventListener("click", ({ target }) => target && reached.push(target));
    return reached;
  });
  for (const [advanceClock, pause] of [
    ["runFor", 60],
    ["runFor", 430],
    // Simulates a busy phone: all timers that are due during the pause run at its end.
    ["fastForward", 700],
  ] as const) {
    /** Uses the page's simulated clock, so that a slow machine doesn't change the result. */
    const tapTwice = async (x: number, y: number) => {
      // Time stands still between the taps except for the given pause. The target lies 1000 ms
      // ahead because the clock can't be set back.
      await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000);
      // Empties the array in place, since the listener keeps a reference to it.
      await taps.evaluate((reached) => reached.splice(0));
      await page.touchscreen.tap(x, y);
      await page.clock[advanceClock](pause);
      await page.touchscreen.tap(x, y);
      expect(await taps.evaluate(({ length }) => length), `${x}, ${y} after ${pause} ms`).toBe(1);
      // The waits after this need the client's timers to run again.
      await page.clock.resume();
    };
    // The logout button appears at the position of the account button.
    await tapTwice(360, 27);
    // Also shows that the second tap didn't reach the logout button.
    await account.waitFor();
    // Taps outside the panel, where the menu button is.
    await tapTwice(20, 27);
    // A second tap that got through would have opened the menu, and this wait would fail.
    await waitUntilAllClosed(page);
    // A game appears at the position of the category.
    const { x = 0, y = 0 } = (await slots.boundingBox()) ?? {};
    await tapTwice(x + 20, y + 20);
    await page.getByRole("heading", { name: texts.slots }).waitFor();
    await tapButton(page, texts.MenuHome);
    await getHomeText(page).waitFor();
  }
});
