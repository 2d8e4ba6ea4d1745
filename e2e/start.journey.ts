/*
 * Checks how the client starts, and how it recovers when something is missing: translations, the
 * session, the connection, its own files or the server. Most tests open the site, then break one
 * thing through a route or `changeSite`, and repair it to see whether the client continues by
 * itself or after a tap on Retry. The order matters, because a route only affects requests made
 * after it was added, and files that are already loaded aren't requested again. Tests that have to
 * break the first load therefore open a blank page, add their routes and only then go to the
 * address.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { getLoginButton, logOut, openLoginForm, password } from "./login.ts";
import { fillText, texts, vietnamese } from "./texts.ts";
import { clickUntil, holdRequest } from "./waiting.ts";

test("the site opens with its title, announcement and all images", async () => {
  const { page, errors } = await openSite();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  expect(await page.title()).toBe("Demo Site");
  await page.waitForLoadState("networkidle");
  // A complete image without a width has failed to load. Images that are not complete, such as
  // lazy ones outside the screen, are left out.
  const broken = await page.evaluate(() =>
    [...document.images].filter((image) => image.complete && !image.naturalWidth).map((image) => image.src),
  );
  expect(broken).toEqual([]);
  expect(errors).toEqual([]);
});

test("the splash screen looks as it did at the last start, and doesn't change until the client is shown", async () => {
  const { page, address } = await openSite();
  // The first start has to finish, because the next one is expected to show the look that it has
  // left behind.
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  // Holding the start script keeps the splash screen on display until `send` is called. For the
  // same reason, the navigation below only waits for "commit": the load event may not come while
  // the script is held.
  const send = await holdRequest(page, /start-.*js/);
  await page.goto(address, { waitUntil: "commit" });
  await page.getByRole("heading", { name: "Demo Site" }).waitFor();
  /**
   * Distinct looks of the splash screen (title, colours and positions), sampled in each animation frame. The spinner's
   * position is that of its centre, because it rotates.
   */
  const appearances = page.evaluate(async () => {
    const seen = new Set<string>();
    const splash = document.querySelector("#splash") as HTMLElement;
    const [spinner, title] = [...splash.querySelectorAll("i, h1")] as [Element, Element];
    // Samples once per frame until the client hides the splash screen, so even a change that lasts
    // a single frame is seen.
    for (; !splash.hidden; await new Promise(requestAnimationFrame)) {
      const { x, y, width, height } = spinner.getBoundingClientRect();
      const { backgroundImage, color } = getComputedStyle(splash);
      const colours = [backgroundImage, color, getComputedStyle(spinner).borderTopColor];
      // For example, a spinner 40 pixels wide at x = 100 has its centre at 120. Turned by 45
      // degrees, its box is about 56.6 wide and starts at 91.7, but the centre is still 120.
      // Rounding removes the remaining fractions.
      const positions = [x + width / 2, y + height / 2, title.getBoundingClientRect().bottom].map(Math.round);
      seen.add([title.textContent, ...colours, ...positions].join());
    }
    return [...seen];
  });
  // The sampling above has been started but not awaited. Awaiting it before this call would never
  // end, because the splash screen can't be hidden without the script.
  send();
  // A set keeps equal looks only once, so one entry means that nothing has changed. A title that
  // moves by a pixel would add a second entry.
  expect(await appearances).toHaveLength(1);
});

test("a selected language is applied as soon as its translations are loaded, and is still selected after a reload", async () => {
  const { page } = await openSite();
  const pickVietnamese = async () => {
    await page.getByRole("button", { name: texts.Menu }).tap();
    await page.getByRole("button", { name: texts.MenuLanguage, exact: true }).tap();
    await page.getByRole("button", { name: "Tiếng Việt" }).tap();
  };
  await page.route(/localization_vi/, (route) => route.abort());
  await pickVietnamese();
  await page.getByText(texts["Please check your network connectivity and try again"]).waitFor();
  await page.unroute(/localization_vi/);
  // Picking the same language again has to send a new request, instead of reusing the failed one.
  await pickVietnamese();
  await page.getByRole("button", { name: vietnamese.login }).first().waitFor();
  await page.reload();
  await page.getByRole("button", { name: vietnamese.login }).first().waitFor();
  expect(await page.getAttribute("html", "lang")).toBe("vi");
});

test("if the translations of a page can't be loaded, Retry is shown instead of the page and loads them", async () => {
  const { page, address } = await openSite({ blank: true });
  // Added before the first navigation, because the client could otherwise have loaded these
  // translations before they are blocked.
  await page.route(/pages_en/, (route) => route.abort());
  await page.goto(address);
  await openLoginForm(page);
  const retry = page.getByRole("button", { name: texts.Retry });
  await retry.waitFor();
  await page.unroute(/pages_en/);
  await retry.tap();
  await page.getByText(texts.NotRegister).waitFor();
});

test("an expired session shows one message and removes the player's data", async () => {
  const { page, changeSite } = await openSite({ player: "demo" });
  await page.getByText("IDR 1,250,000.50").waitFor();
  await changeSite("endSessions");
  // Accepts either role. Locators are strict, so two messages at the same time would make the
  // following steps fail, which is how the test checks that there is only one.
  const notice = page.getByRole("alertdialog").or(page.getByRole("dialog"));
  // Looks for the message before each click, so the test also works if the client has noticed the
  // end of the session without the click.
  await clickUntil(page.getByRole("button", { name: texts.Memo }), notice);
  await page.keyboard.press("Escape");
  await notice.waitFor({ state: "hidden" });
  await getLoginButton(page).waitFor();
  expect(await page.getByText("1,250,000.50").count()).toBe(0);
  expect(await page.evaluate(() => localStorage.getItem("loginUserName"))).toBeNull();
});

test('all tabs show the same player, even without "Remember Me"', async () => {
  const { page, address } = await openSite();
  await openLoginForm(page);
  await page.getByText("Remember Me").tap();
  await page.getByLabel(texts.username).fill("demo");
  await page.getByLabel(texts.password, { exact: true }).fill(password);
  await page.keyboard.press("Enter");
  await page.getByText("IDR 1,250,000.50").waitFor();
  // A page of the same context shares cookies and storage with the first one, like a second tab. A
  // new context would start logged out.
  const second = await page.context().newPage();
  await second.goto(address);
  await second.getByText("IDR 1,250,000.50").waitFor();
  await logOut(second);
  // Nothing is done in the first tab after the logout in the second one, so it has to notice the
  // logout itself.
  await getLoginButton(page).waitFor();
});

/**
 * Finds the Retry button of the connection error. The page behind the error may have a Retry button, too, so the last
 * button is used. The client also retries automatically, so the connection error may disappear before the click.
 */
const getRetryButton = (page: Page) => page.getByRole("button", { name: texts.Retry }).last();

test("after a connection error, the page has the same focus and form text as before", async () => {
  const { page, changeSite } = await openSite();
  const categories = page.getByText(texts.Slots).first();
  await categories.waitFor();
  // Playwright's offline mode also disables the cache, so the login form has to be loaded first.
  await openLoginForm(page);
  await page.getByLabel(texts.username).waitFor();
  await page.keyboard.press("Escape");
  await page.waitForLoadState("networkidle");
  const readFocusedLabel = () => page.evaluate(() => document.activeElement?.ariaLabel);
  // Closing the form returns the focus to the login button. This has to be finished before the
  // connection is cut, or there would be no known focus to compare with afterwards.
  await expect.poll(readFocusedLabel).toBe(texts.login);
  await page.context().setOffline(true);
  const notice = page.getByText(texts["Connection Error"]);
  await notice.waitFor();
  await page.context().setOffline(false);
  await notice.waitFor({ state: "hidden" });
  expect(await categories.isVisible()).toBe(true);
  await expect.poll(readFocusedLabel).toBe(texts.login);

  // The phone is connected to a network, but the site doesn't respond.
  await openLoginForm(page);
  await page.getByLabel(texts.username).fill("demo");
  await page.getByLabel(texts.password, { exact: true }).fill(password);
  await changeSite("down=1");
  await page.keyboard.press("Enter");
  await notice.waitFor();
  await changeSite("down=0");
  // `clickUntil` waits for an element to appear, not to disappear. The filtered body matches only
  // while the page doesn't contain the error text, so it "appears" when the error is gone.
  await clickUntil(
    getRetryButton(page),
    page.locator("body").filter({ hasNotText: texts["Connection Error"] }),
  );
  expect(await page.getByLabel(texts.username).inputValue()).toBe("demo");
});

test("a page that couldn't be loaded without a connection is loaded after reconnecting", async () => {
  const { page, changeSite } = await openSite();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  await changeSite("down=1");
  // Doesn't tap, because a pending request may already have shown the connection error, which blocks all taps.
  await page.getByRole("button", { name: texts.Promos }).dispatchEvent("click");
  await page.getByText(texts["Connection Error"]).waitFor();
  await changeSite("down=0");
  // Only Retry is clicked here. The heading belongs to the page requested while the site was down,
  // so that request has to be repeated.
  await clickUntil(getRetryButton(page), page.getByRole("heading", { name: "Welcome bonus" }));
});

test("missing files are requested again automatically, and the site configuration is requested again after a tap on Retry", async () => {
  const { page, address } = await openSite({ blank: true });
  // Simulates a browser that has cached the 404 response: only an explicit refetch gets the file.
  let hasRefetched = false;
  await page.route(/start-.*js/, (route) => {
    // A script element requests the file as "script" and gets a 404 until the client calls `fetch`
    // for it. From then on, the flag stays true and script requests get the file, too, as they
    // would from a refreshed cache.
    hasRefetched ||= route.request().resourceType() === "fetch";
    return hasRefetched ? route.continue() : route.fulfill({ status: 404 });
  });
  // After three aborted requests, the route no longer applies and the fourth one succeeds. The
  // files below are lost only once.
  await page.route(/reactDom-/, (route) => route.abort(), { times: 3 });
  for (const lost of [/home-.*js/, /home-.*css/, /sections-.*js/])
    await page.route(lost, (route) => route.abort(), { times: 1 });
  // This failure lasts until the test removes the route, so the client can't get past it and has
  // to show Retry.
  await page.route("**/site/config/**", (route) => route.abort());
  await page.goto(address);
  await getRetryButton(page).waitFor();
  await page.unroute("**/site/config/**");
  await clickUntil(getRetryButton(page), page.getByText("Welcome to the Demo Site!").first());
  await page.getByRole("heading", { name: texts["Hot Games"] }).first().waitFor();
});

test("if the server returns 503, the splash screen stays until the server is available again", async () => {
  const { page, address } = await openSite({ blank: true });
  await page.route(/\/assets\//, (route) => route.fulfill({ status: 503 }));
  await page.goto(address);
  // Added after the navigation, so the document itself has loaded and only later requests for the
  // same address get the 503.
  await page.route(address, (route) => route.fulfill({ status: 503, body: "Service Unavailable" }));
  // Proves that the client has asked for its address again. The heading is checked after that, so
  // the splash screen has survived a failed attempt.
  await page.waitForResponse((response) => response.url() === address);
  await page.getByRole("heading", { name: "Demo" }).waitFor();
  // Ends both failures at once. The test neither reloads nor taps, so the client has to start by
  // itself.
  await page.unrouteAll();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
});

test("a page whose file was missing opens after a tap on Retry at the latest, even if the browser has cached the 404", async () => {
  const { page } = await openSite();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  let hasRefetched = false;
  await page.route(/InfoPage-/, (route) => {
    hasRefetched ||= route.request().resourceType() === "fetch";
    return hasRefetched ? route.continue() : route.fulfill({ status: 404 });
  });
  await openInfo(page);
  const terms = page.getByRole("tab", { name: texts["Terms & Conditions"] });
  // The client may already have recovered by refetching the file. In that case, this taps the tab
  // that is expected anyway, and the test goes on.
  await page.getByRole("button", { name: texts.Retry }).or(terms).tap();
  await terms.waitFor();
});

/**
 * Makes the site look as if it had been replaced while the client is running: the file of the
 * information page is gone, and the address returns another document. The running client isn't
 * affected until it requests one of them, and the text of that document shows that it was loaded.
 */
const publishRelease = async (page: Page, address: string) => {
  await page.route(/InfoPage-/, (route) => route.fulfill({ status: 404 }));
  await page.route(address, (route) =>
    route.fulfill({ contentType: "text/html", body: "<style>#splash {}</style><p>The new release" }),
  );
};

/**
 * Opens the information page. Its file isn't preloaded, so the tests can simulate that a new release has removed the
 * file.
 */
const openInfo = async (page: Page) => {
  await page.getByRole("button", { name: texts.Menu }).tap();
  await page.getByRole("button", { name: texts.Info, exact: true }).tap();
};

test("if a new release has removed a page's file, opening that page loads the new release", async () => {
  const { page, address } = await openSite();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  await publishRelease(page, address);
  await openInfo(page);
  await page.getByText("The new release").waitFor();
});

test("a new release isn't loaded while a deposit is being sent", async () => {
  const { page, address } = await openSite({ player: "demo" });
  await page.getByRole("button", { name: texts.MenuFunds }).tap();
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
  await page.getByRole("button", { name: /^USDT.*TRC20/ }).tap();
  await page.getByLabel(texts.DepositAmount).fill("250000");
  await page.getByRole("checkbox").check();
  // Keeps the deposit unanswered while the information page is opened. Without this, the deposit
  // could be finished before the client notices the new release.
  const send = await holdRequest(page, "**/deposits_store");
  await publishRelease(page, address);
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
  await openInfo(page);
  const retry = page.getByRole("button", { name: texts.Retry });
  // In the test above, the same missing file makes the client load the new release. Here it has to
  // offer Retry, because a reload would lose the result of the deposit.
  await retry.waitFor();
  send();
  await page.getByText(fillText("Successfully deposit {amount}", "IDR 250,000")).waitFor();
  await page.getByRole("button", { name: "OK", exact: true }).tap();
  // The deposit has been confirmed, so nothing holds back the new release any more.
  await retry.tap();
  await page.getByText("The new release").waitFor();
});

test("two presses of the back button go back twice, even if a busy page gets them as one event", async () => {
  const { page } = await openSite();
  const home = page.getByText("Welcome to the Demo Site!").first();
  await page.getByRole("button", { name: texts.Promos }).tap();
  await home.waitFor({ state: "hidden" });
  // Goes back two entries with a single popstate event. The client has to treat it as two presses:
  // the first returns to the home page, the second asks to press again.
  await page.evaluate(() => history.go(-2));
  await home.waitFor();
  await page.getByText(texts["Press again to exit"]).waitFor();
});

test("the back button goes back through the pages, and only leaves the client after two presses on the first page", async () => {
  const { page, pressBack, address } = await openSite();
  await page.getByRole("button", { name: texts.Promos }).tap();
  await page.getByText("Welcome to the Demo Site!").first().waitFor({ state: "hidden" });
  await pressBack();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  await pressBack();
  await page.getByText(texts["Press again to exit"]).waitFor();
  // The second press has only shown the hint, so the client must still be at its own address.
  expect(page.url()).toBe(address);
  // On a slow machine, there may be more than the allowed two seconds between these presses.
  const hasLeft = () =>
    page.waitForURL("about:blank", { timeout: 1000 }).then(
      () => true,
      () => false,
    );
  // If a press comes too late to count as the second one, it only shows the hint again, so the
  // test presses until the page has left. Only the timeout of the test limits the attempts.
  do await pressBack();
  while (!(await hasLeft()));
});
