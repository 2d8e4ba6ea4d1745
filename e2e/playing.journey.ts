/*
 * Plays games as a guest and as a player, and checks how they start, fail and close. Most tests
 * open a category, tap a game, act inside its iframe and then compare the balance in the client
 * with the one expected. A spin costs 5,000 and transfers to a game's wallet are deducted as well,
 * so the expected amounts build on each other within a test. Settings and `changeSite` select how
 * the site launches its games, and have to be applied before the tap on the game.
 */
import { expect, test } from "vitest";
import { fireVisibilityChange, openSite } from "./browser.ts";
import { getGameButton, getGameFrame, openCategory } from "./games.ts";
import { texts } from "./texts.ts";

test("a guest has to log in to start a game, and the balance is updated after the game", async () => {
  const { page } = await openSite();
  await openCategory(page, texts.Casino);
  await getGameButton(page, "Golden Hall").tap();
  await page.getByLabel(texts.username).fill("demo");
  await page.getByLabel(texts.password, { exact: true }).fill("demo1234");
  await page.keyboard.press("Enter");
  // Waits for the end of the login. Otherwise, the next steps could still run as a guest.
  await page.getByText("IDR 1,250,000.50").first().waitFor();

  await openCategory(page, texts.Casino);
  await getGameButton(page, "Golden Hall").tap();
  // Uses the keyboard. Taps miss the button, because Chromium 150 adds the position of a sandboxed iframe twice.
  await getGameFrame(page, "Golden Hall").getByRole("button", { name: "Spin" }).press("Enter");
  // One spin: 1,250,000.50 - 5,000 = 1,245,000.50. The same amount must appear in the client after
  // the game has been closed.
  await getGameFrame(page, "Golden Hall").getByText("IDR 1,245,000.50").waitFor();

  // "No" returns the focus to the game.
  await page.getByRole("button", { name: texts.Close }).tap();
  await page.getByRole("button", { name: texts.No, exact: true }).tap();
  await page.waitForFunction(() => document.activeElement?.tagName === "IFRAME");
  await page.getByRole("button", { name: texts.Close }).tap();
  await page.getByRole("button", { name: texts.Yes }).tap();
  await page.getByText("IDR 1,245,000.50").waitFor();
  expect(await page.locator("iframe").count()).toBe(0);
  expect(await page.getByRole("heading", { name: texts.Casino }).isVisible()).toBe(true);
});

test("after a transfer to the game wallet, a ZUD game starts immediately, and an IDN game waits for a tap", async () => {
  const { page } = await openSite({ player: "demo", translated: true });
  await openCategory(page, texts.Casino);
  await getGameButton(page, "ZUD Live Casino").tap();
  const dialog = page.getByRole("dialog");
  await dialog.getByRole("textbox", { name: texts.Amount }).fill("50000");
  // The dialog shows what would remain, 1,250,000.50 - 50,000, before anything is submitted.
  await dialog.getByText("IDR 1,200,000.50").waitFor();
  await dialog.getByRole("button", { name: texts.Submit }).tap();
  await page.getByText("Transfer to ZUD Wallet: IDR 50,000").waitFor();
  await getGameFrame(page, "ZUD Live Casino").getByText("IDR 125,000.00").waitFor();
  await page.getByRole("button", { name: texts.Close }).tap();
  await page.getByRole("button", { name: texts.Yes }).tap();
  await page.getByText("IDR 1,200,000.50").waitFor();

  await page.getByRole("button", { name: texts.MenuHome }).last().tap();
  await openCategory(page, texts.p2p);
  await getGameButton(page, "IDN Poker").tap();
  await dialog.getByRole("button", { name: texts.More }).tap();
  await dialog.getByRole("button", { name: texts.Submit }).tap();
  await page.getByText("went to your IDN wallet").last().waitFor();
  await page.getByRole("button", { name: "OK" }).tap();
  // The transfer of 5,000 has left 1,200,000.50 - 5,000 = 1,195,000.50, and the maximum is
  // displayed without decimals. The dialog stays open, as this game starts with a separate tap.
  await dialog.getByText("Max 1,195,000").waitFor();
  await dialog.getByRole("button", { name: /Play now$/ }).tap();
  await getGameFrame(page, "IDN Poker").getByText("IDR 5,000.00").waitFor();
});

test("a game that can't be loaded shows a connection error and starts at the next tap", async () => {
  const { page } = await openSite({ player: "demo" });
  await openCategory(page, texts.Casino);
  // Lets earlier requests finish first, so that the route below affects the launch and not
  // something still loading.
  await page.waitForLoadState("networkidle");
  await page.route("**/casino/golden-hall", (route) => route.abort());
  await getGameButton(page, "Golden Hall").tap();
  await page.getByText(texts["Please check your network connectivity and try again"]).waitFor();
  await page.getByRole("button", { name: "OK" }).tap();
  // Restores the connection. The next tap has to send a new request instead of repeating the
  // stored failure.
  await page.unroute("**/casino/golden-hall");
  await getGameButton(page, "Golden Hall").tap();
  await getGameFrame(page, "Golden Hall").getByRole("button", { name: "Spin" }).waitFor();
});

test("the back button asks before it closes a third-party game, but the game's own Home link closes it directly", async () => {
  const { page, pressBack } = await openSite({ player: "demo", settings: { games: "foreign" } });
  await openCategory(page, texts.Casino);
  await getGameButton(page, "Golden Hall").tap();
  const frame = getGameFrame(page, "Golden Hall");
  await frame.getByText("Play for money").waitFor();
  await frame.getByRole("button", { name: "Spin" }).press("Enter");
  await frame.getByText("IDR 1,245,000.50").waitFor();
  await frame.getByRole("button", { name: "Fullscreen" }).press("Enter");
  // Seen from the client's document, the fullscreen element is the iframe, even though a button
  // inside the game asked for it.
  await page.waitForFunction(() => document.fullscreenElement?.tagName === "IFRAME");
  // Pressed during fullscreen on purpose: the question has to be visible and answerable in this
  // state, too.
  await pressBack();
  await page.getByRole("button", { name: texts.No, exact: true }).tap();

  await frame.getByRole("link", { name: "Home" }).press("Enter");
  await page.locator("iframe").waitFor({ state: "detached" });
  await page.getByText("IDR 1,245,000.50").waitFor();
  // The iframe has gone without a question, so no dialog may be left over.
  expect(await page.getByRole("alertdialog").count()).toBe(0);
});

test("a third-party game can be played and closed, whichever type of launch response the site sends", async () => {
  const { page, changeSite } = await openSite({ player: "demo", settings: { games: "foreign" } });
  await openCategory(page, texts.Casino);
  // A locator is evaluated at each use, so this one also finds the new iframe of every round.
  const frame = getGameFrame(page, "Golden Hall");
  for (const [index, launch] of ["address", "form", "frame", "redirect", "page"].entries()) {
    await changeSite(`launch=${launch}`);
    await getGameButton(page, "Golden Hall").tap();
    await frame.getByText("Play for money").waitFor();
    await frame.getByRole("button", { name: "Spin" }).press("Enter");
    // The rounds share one balance. The first expects 1,245,000.50 (index 0), and the fifth
    // 1,225,000.50 (245 - 5 * 4).
    const balance = `IDR 1,${245 - 5 * index},000.50`;
    await frame.getByText(balance).waitFor();
    await frame.getByRole("link", { name: "Home" }).press("Enter");
    await page.locator("iframe").waitFor({ state: "detached" });
    await page.getByText(balance).waitFor();
  }
});

test("a game that needs cookies or refuses iframes is launched again in a new tab", async () => {
  const { page, changeSite } = await openSite({ player: "demo", settings: { games: "foreign" } });
  await openCategory(page, texts.Casino);
  for (const maker of ["cookie", "unframed"]) {
    await changeSite(`maker=${maker}`);
    await getGameButton(page, "Golden Hall").tap();
    const [tab] = await Promise.all([
      page.context().waitForEvent("page"),
      page.getByRole("button", { name: texts["Open in a new tab"] }).tap(),
    ]);
    await tab.getByText("Play for money").waitFor();
    // An ordinary tap works here, because the game fills the tab instead of an iframe.
    await tab.getByRole("button", { name: "Spin" }).tap();
    // The result shows that the spin has been completed. Closing the tab earlier could lose the
    // deduction that is checked at the end.
    await tab.getByText("Nothing this time").waitFor();
    await tab.close();
    // The client has to remove the iframe of the failed attempt, or it would get in the way of the
    // next round.
    await page.locator("iframe").waitFor({ state: "detached" });
  }
  await fireVisibilityChange(page);
  // Two rounds with one spin each: 1,250,000.50 - 2 * 5,000.
  await page.getByText("IDR 1,240,000.50").waitFor();
});

test("if a game can't be opened after a transfer to its wallet, the player reads the reason and where the money is", async () => {
  const { page, changeSite } = await openSite({ player: "demo", settings: { games: "foreign" } });
  await openCategory(page, texts.Casino);
  // The first reason is a literal text that isn't taken from the client's translations, while the
  // second is one of the client's own texts.
  const reasons = {
    refused: "The provider of this game is closed.",
    home: texts["Unable to get Games Now.Contact Administrator..."],
  };
  for (const [maker, reason] of Object.entries(reasons)) {
    await changeSite(`maker=${maker}`);
    await getGameButton(page, "ZUD Live Casino").tap();
    await page.getByRole("textbox", { name: texts.Amount }).fill("50000");
    await page.getByRole("button", { name: texts.Submit }).tap();
    // The message about the money and the reason have to be in the same dialog, so the reason is
    // searched for within it.
    const notice = page.getByRole("alertdialog").filter({ hasText: texts.moneyMovedGameNotOpened });
    await notice.getByText(reason).waitFor();
    await notice.getByRole("button", { name: "OK" }).tap();
    // The next round shows a dialog with the same message. Without this wait, it could find the
    // old one.
    await notice.waitFor({ state: "detached" });
  }
  // The money of both failed launches stays transferred: 1,250,000.50 - 2 * 50,000.
  await page.getByText("IDR 1,150,000.50").waitFor();
});
