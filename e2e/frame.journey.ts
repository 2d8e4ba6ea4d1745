import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { filled, texts } from "./texts.ts";
import { tapUntil } from "./waiting.ts";

const home = (page: Page) => page.getByText("Welcome to the Demo Site!").first();
const dialogs = (page: Page) => page.getByRole("dialog").or(page.getByRole("alertdialog"));
const allClosed = (page: Page) => expect.poll(() => dialogs(page).count()).toBe(0);
const tapButton = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).first().tap();

const tapInMenu = async (page: Page, ...names: string[]) => {
  await tapButton(page, texts.Menu);
  const menu = page.getByRole("dialog", { name: texts.Menu });
  // Some carry a mark behind their name. Games come before the other entry that begins with "Lottery".
  for (const name of names)
    await menu
      .getByRole("button", { name: new RegExp(`^${name}`) })
      .first()
      .tap();
  await menu.waitFor({ state: "hidden" });
};

test("every entry of the side menu opens something, and back leads home again", async () => {
  const { page, back, faults } = await openSite({ settings: { template: "fennic" } });
  const main = page.getByRole("main");
  await home(page).waitFor();
  for (const entry of [
    ["Tournament"],
    [texts.Promos],
    [texts.MenuReferral],
    [texts["Hasil Togel"]],
    [texts.MenuInfo],
    [texts.MenuContactUs],
    [texts.ComplaintForm],
    // All kinds of games have the same page.
    [texts.MenuGames, texts.slots],
    [texts.MenuGames, texts["e-games"]],
  ]) {
    await tapInMenu(page, ...entry);
    await home(page).waitFor({ state: "hidden" });
    await main.getByRole("heading").first().waitFor();
    await expect.poll(() => main.getByRole("status", { name: texts.Loading }).count()).toBe(0);
    expect(await page.getByText(texts["Something went wrong!"]).count(), entry.join()).toBe(0);
    await back();
    await home(page).waitFor();
  }

  await tapInMenu(page, texts.MenuLanguage);
  await page.getByRole("button", { name: "Thai" }).waitFor();
  await back();
  await allClosed(page);

  await tapInMenu(page, "Partners");
  await page.frameLocator("iframe").locator("body").waitFor();
  await back();
  await tapButton(page, texts.Yes);
  await allClosed(page);
  await home(page).waitFor();
  expect(faults.filter((fault) => fault.startsWith("uncaught"))).toEqual([]);
});

test("a page is found again as it was left: half-typed texts and where it was scrolled", async () => {
  const { page, back } = await openSite();
  const main = page.locator("main:visible");
  await home(page).waitFor();
  await page.waitForLoadState("networkidle");
  // As soon as the page is long enough. The client hears of it with the next frame.
  const scroll = () =>
    main.evaluate(async (element) => {
      element.scrollTo(0, 300);
      await new Promise(requestAnimationFrame);
      return element.scrollTop;
    });
  await expect.poll(scroll).toBe(300);
  await tapInMenu(page, texts.MenuGames, texts.slots);
  await page.getByRole("heading", { name: texts.slots }).waitFor();
  expect(await main.evaluate((element) => element.scrollTop)).toBe(0);
  await back();
  await home(page).waitFor({ state: "attached" });
  await expect.poll(() => main.evaluate((element) => element.scrollTop)).toBe(300);

  await tapButton(page, texts.login);
  const name = page.getByLabel(texts.username);
  await name.fill("half");
  await page.context().setOffline(true);
  await page.getByText(texts["Connection Error"]).waitFor();
  // Nothing closes beneath the notice.
  await back();
  await page.context().setOffline(false);
  await page.getByText(texts["Connection Error"]).waitFor({ state: "hidden" });
  await page.keyboard.type("way");
  expect(await name.inputValue()).toBe("halfway");
});

test("a site that is silent, closed or moved is said in plain words", async () => {
  const { page, change } = await openSite({ settings: { down: "1" } });
  await page.getByText(texts["Connection Error"]).waitFor();
  await change("down=0");
  // The client looks for the site by itself, too.
  await tapUntil(page.getByRole("button", { name: texts.Retry }), home(page));

  for (const [setting, text, restored] of [
    ["status=0", texts.maintenanceMsgHeader1, "status=1"],
    ["gone=1", "410", "gone=0"],
  ] as const) {
    await change(setting);
    await page.reload();
    await page.getByText(text).first().waitFor();
    await change(restored);
  }
  await tapButton(page, texts.MenuHome);
  await home(page).waitFor();
});

test("whoever reads over his open account that the site has moved goes on where he opened it", async () => {
  const { page, change } = await openSite({ player: "demo" });
  const account = page.getByRole("button", { name: texts["My Account"] });
  await account.tap();
  await change("gone=1");
  const panel = page.getByRole("dialog", { name: texts["My Account"] });
  const notice = page.getByRole("alert").filter({ hasText: "410" });
  await tapUntil(panel.getByRole("button", { name: texts["Refresh balance"] }), notice);
  await change("gone=0");
  // An answer that was still on its way brings the notice again.
  await tapUntil(notice.getByRole("button", { name: texts.MenuHome }), account.and(page.locator(":focus")));
});

test("a player's quick menus lead to his money; nothing of him is left when the session ends", async () => {
  const { page, back, change } = await openSite({ player: "demo" });
  await page.getByRole("img", { name: filled("{count} unread", 3) }).waitFor();
  await tapButton(page, texts.MenuFunds);
  const quick = page.getByRole("dialog", { name: texts.MenuFunds });
  await quick.waitFor();
  await tapButton(page, texts.LiveChat);
  await quick.waitFor({ state: "hidden" });
  await page.getByRole("dialog", { name: texts.MenuContactUs }).waitFor();
  await tapButton(page, texts.MenuFunds);
  await quick.getByRole("button", { name: texts.MenuHistory }).tap();
  await home(page).waitFor({ state: "hidden" });

  await change("endSessions");
  await tapUntil(
    page.getByRole("button", { name: texts["Refresh balance"] }),
    page.getByText(texts["Session Expired"]),
  );
  expect(await dialogs(page).count()).toBe(1);
  await page.keyboard.press("Escape");
  await home(page).waitFor();
  expect(await page.getByRole("button", { name: texts.MenuFunds }).count()).toBe(0);
  await back();
  await page.getByText(texts["Press again to exit"]).waitFor();
});

test("nothing is cut off or scrolls sideways, from the smallest phone to a desk", async () => {
  const { page } = await openSite({ player: "demo" });
  const menu = page.getByRole("dialog", { name: texts.Menu });
  await home(page).waitFor();
  /** Frame and menus, beside strips that are meant to scroll. */
  const tooWide = () =>
    page.evaluate(() => {
      const phone = document.body.getBoundingClientRect();
      const outside = [...document.querySelectorAll("header, nav, nav button, header button")].filter(
        (one) => {
          const { left, right, width } = one.getBoundingClientRect();
          return (
            width > 0 && (left < phone.left - 1 || right > phone.right + 1) && !one.closest("main, [inert]")
          );
        },
      );
      const cut = [...document.querySelectorAll("nav button span, h1, h2")].filter(
        (one) => one.scrollWidth > one.clientWidth + 1 && one.clientWidth > 0 && !one.closest("main"),
      );
      return [...outside, ...cut].map((one) => one.textContent).concat(scrollX ? "page" : []);
    });
  for (const width of [320, 360, 390, 430, 1280]) {
    await page.setViewportSize({ width, height: 700 });
    // Once it has come to rest.
    await expect.poll(tooWide, { message: `${width}` }).toEqual([]);
    await tapButton(page, texts.Menu);
    await menu.getByRole("button", { name: texts.MenuGames }).tap();
    await menu.getByRole("button", { name: texts.slots }).waitFor();
    await expect.poll(tooWide, { message: `menu at ${width}` }).toEqual([]);
    await page.keyboard.press("Escape");
    await menu.waitFor({ state: "hidden" });
  }
});

test("a sub-menu follows its entry by keyboard, and its empty part closes the menu", async () => {
  const { page } = await openSite({ player: "demo" });
  await tapButton(page, texts.Menu);
  const menu = page.getByRole("dialog", { name: texts.Menu });
  await menu.getByRole("button", { name: texts.MenuFunds }).press("Enter");
  await menu.getByRole("button", { name: texts.MenuDeposit }).waitFor();
  await page.keyboard.press("Tab");
  expect(await page.evaluate(() => document.activeElement?.textContent)).toBe(texts.MenuDeposit);
  // From here on a finger reaches it.
  await menu.getByRole("button", { name: texts.MenuDeposit }).tap({ trial: true });
  await page.touchscreen.tap(140, 800);
  await menu.waitFor({ state: "hidden" });
});

test("a second tap reaches nothing that has just come or gone, also if the phone was busy between the two", async () => {
  const { page, address } = await openSite({ player: "demo", unopened: true });
  await page.clock.install();
  await page.goto(address);
  const account = page.getByRole("dialog", { name: texts["My Account"] });
  const slots = page
    .getByRole("navigation", { name: texts.MenuGames })
    .getByRole("button", { name: texts.slots });
  // The page stands beneath the splash for a while: from here on a finger reaches it.
  await page.getByRole("button", { name: texts["My Account"] }).tap({ trial: true });
  const taps = await page.evaluateHandle(() => {
    const reached: EventTarget[] = [];
    document.body.addEventListener("click", ({ target }) => target && reached.push(target));
    return reached;
  });
  for (const [pass, pause] of [
    ["runFor", 60],
    ["runFor", 430],
    // The phone is busy: what should have rung meanwhile rings at the end.
    ["fastForward", 700],
  ] as const) {
    /** By the page's own clock, so that a busy machine spoils nothing. */
    const twice = async (x: number, y: number) => {
      await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000);
      await taps.evaluate((reached) => reached.splice(0));
      await page.touchscreen.tap(x, y);
      await page.clock[pass](pause);
      await page.touchscreen.tap(x, y);
      expect(await taps.evaluate(({ length }) => length), `${x}, ${y} after ${pause} ms`).toBe(1);
      await page.clock.resume();
    };
    // Logout comes to lie where the person was.
    await twice(360, 27);
    await account.waitFor();
    // Beside the panel; beneath lies the menu's button.
    await twice(20, 27);
    await allClosed(page);
    // A game comes to lie there.
    const { x = 0, y = 0 } = (await slots.boundingBox()) ?? {};
    await twice(x + 20, y + 20);
    await page.getByRole("heading", { name: texts.slots }).waitFor();
    await tapButton(page, texts.MenuHome);
    await home(page).waitFor();
  }
});
