import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { loginButton, logOut, openPanel, password } from "./login.ts";
import { filled, texts, vietnamese } from "./texts.ts";
import { holdRequest, tapUntil } from "./waiting.ts";

test("the site opens whole: title, announcement and every picture", async () => {
  const { page, faults } = await openSite();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  expect(await page.title()).toBe("Demo Site");
  await page.waitForLoadState("networkidle");
  const broken = await page.evaluate(() =>
    [...document.images].filter((image) => image.complete && !image.naturalWidth).map((image) => image.src),
  );
  expect(broken).toEqual([]);
  expect(faults).toEqual([]);
});

test("the page itself draws the splash as the last start left it, and it stays so until the client shows", async () => {
  const { page, address } = await openSite();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  const send = await holdRequest(page, /start-.*js/);
  await page.goto(address, { waitUntil: "commit" });
  await page.getByRole("heading", { name: "Demo Site" }).waitFor();
  /** All that it looked like, frame by frame. The spinner turns: only its middle stays where it is. */
  const looks = page.evaluate(async () => {
    const seen = new Set<string>();
    const splash = document.querySelector("#splash") as HTMLElement;
    const [spinner, title] = [...splash.querySelectorAll("i, h1")] as [Element, Element];
    for (; !splash.hidden; await new Promise(requestAnimationFrame)) {
      const { x, y, width, height } = spinner.getBoundingClientRect();
      const { backgroundImage, color } = getComputedStyle(splash);
      const colours = [backgroundImage, color, getComputedStyle(spinner).borderTopColor];
      const place = [x + width / 2, y + height / 2, title.getBoundingClientRect().bottom].map(Math.round);
      seen.add([title.textContent, ...colours, ...place].join());
    }
    return [...seen];
  });
  send();
  expect(await looks).toHaveLength(1);
});

test("a picked language changes the page as soon as its texts are there, and is there again next time", async () => {
  const { page } = await openSite();
  const pickVietnamese = async () => {
    await page.getByRole("button", { name: texts.Menu }).tap();
    await page.getByRole("button", { name: texts.MenuLanguage }).tap();
    await page.getByRole("button", { name: "Tiếng Việt" }).tap();
  };
  await page.route(/localization_vi/, (route) => route.abort());
  await pickVietnamese();
  await page.getByText(texts["Please check your network connectivity and try again"]).waitFor();
  await page.unroute(/localization_vi/);
  await pickVietnamese();
  await page.getByRole("button", { name: vietnamese.login }).first().waitFor();
  await page.reload();
  await page.getByRole("button", { name: vietnamese.login }).first().waitFor();
  expect(await page.getAttribute("html", "lang")).toBe("vi");
});

test("no page shows before its texts are there; those that got lost are asked for again", async () => {
  const { page, address } = await openSite({ unopened: true });
  await page.route(/pages_en/, (route) => route.abort());
  await page.goto(address);
  await openPanel(page);
  const retry = page.getByRole("button", { name: texts.Retry });
  await retry.waitFor();
  await page.unroute(/pages_en/);
  await retry.tap();
  await page.getByText(texts.NotRegister).waitFor();
});

test("a session that ended is said once, and nothing of the player stays", async () => {
  const { page, change } = await openSite({ player: "demo" });
  await page.getByText("IDR 1,250,000.50").waitFor();
  await change("endSessions");
  const notice = page.getByRole("alertdialog").or(page.getByRole("dialog"));
  await tapUntil(page.getByRole("button", { name: texts.Memo }), notice);
  await page.keyboard.press("Escape");
  await notice.waitFor({ state: "hidden" });
  await loginButton(page).waitFor();
  expect(await page.getByText("1,250,000.50").count()).toBe(0);
  expect(await page.evaluate(() => localStorage.getItem("loginUserName"))).toBeNull();
});

test("all tabs show the same player, also one who isn't to be remembered", async () => {
  const { page, address } = await openSite();
  await openPanel(page);
  await page.getByText("Remember Me").tap();
  await page.getByLabel(texts.username).fill("demo");
  await page.getByLabel(texts.password, { exact: true }).fill(password);
  await page.keyboard.press("Enter");
  await page.getByText("IDR 1,250,000.50").waitFor();
  const second = await page.context().newPage();
  await second.goto(address);
  await second.getByText("IDR 1,250,000.50").waitFor();
  await logOut(second);
  await loginButton(page).waitFor();
});

/** The notice's own, above one that the page may have. It may be gone soon: the client looks for the site, too. */
const retryIn = (page: Page) => page.getByRole("button", { name: texts.Retry }).last();

test("a lost connection is said, and the page is there again when it returns", async () => {
  const { page, change } = await openSite();
  const categories = page.getByText(texts.Slots).first();
  await categories.waitFor();
  // Played by the browser, no network means no cache either: the login has to be there before.
  await openPanel(page);
  await page.getByLabel(texts.username).waitFor();
  await page.keyboard.press("Escape");
  await page.waitForLoadState("networkidle");
  const focused = () => page.evaluate(() => document.activeElement?.ariaLabel);
  await expect.poll(focused).toBe(texts.login);
  await page.context().setOffline(true);
  const notice = page.getByText(texts["Connection Error"]);
  await notice.waitFor();
  await page.context().setOffline(false);
  await notice.waitFor({ state: "hidden" });
  expect(await categories.isVisible()).toBe(true);
  await expect.poll(focused).toBe(texts.login);

  // The phone sees a network, but nothing answers.
  await openPanel(page);
  await page.getByLabel(texts.username).fill("demo");
  await page.getByLabel(texts.password, { exact: true }).fill(password);
  await change("down=1");
  await page.keyboard.press("Enter");
  await notice.waitFor();
  await change("down=0");
  await tapUntil(retryIn(page), page.locator("body").filter({ hasNotText: texts["Connection Error"] }));
  expect(await page.getByLabel(texts.username).inputValue()).toBe("demo");
});

test("what a page couldn't load without a connection comes with the new one", async () => {
  const { page, change } = await openSite();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  await change("down=1");
  // A request that was still under way may have brought the notice already, which takes all taps.
  await page.getByRole("button", { name: texts.Promos }).dispatchEvent("click");
  await page.getByText(texts["Connection Error"]).waitFor();
  await change("down=0");
  await tapUntil(retryIn(page), page.getByRole("heading", { name: "Welcome bonus" }));
});

test("a start without its files begins anew by itself, one without the site with Retry", async () => {
  const { page, address } = await openSite({ unopened: true });
  // The browser has kept the server's word that there is no such file.
  let askedAnew = false;
  await page.route(/start-.*js/, (route) => {
    askedAnew ||= route.request().resourceType() === "fetch";
    return askedAnew ? route.continue() : route.fulfill({ status: 404 });
  });
  await page.route(/reactDom-/, (route) => route.abort(), { times: 3 });
  for (const lost of [/home-.*js/, /home-.*css/, /sections-.*js/])
    await page.route(lost, (route) => route.abort(), { times: 1 });
  await page.route("**/site/config/**", (route) => route.abort());
  await page.goto(address);
  await retryIn(page).waitFor();
  await page.unroute("**/site/config/**");
  await tapUntil(retryIn(page), page.getByText("Welcome to the Demo Site!").first());
  await page.getByRole("heading", { name: texts["Hot Games"] }).first().waitFor();
});

test("a start that an overloaded server refuses waits for it, and never gives way to the server's own page", async () => {
  const { page, address } = await openSite({ unopened: true });
  await page.route(/\/assets\//, (route) => route.fulfill({ status: 503 }));
  await page.goto(address);
  await page.route(address, (route) => route.fulfill({ status: 503, body: "Service Unavailable" }));
  await page.waitForResponse((reply) => reply.url() === address);
  await page.getByRole("heading", { name: "Demo" }).waitFor();
  await page.unrouteAll();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
});

test("a page whose file was missing for a moment opens, at the latest with Retry, though the browser has kept that", async () => {
  const { page } = await openSite();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  let askedAnew = false;
  await page.route(/InfoPage-/, (route) => {
    askedAnew ||= route.request().resourceType() === "fetch";
    return askedAnew ? route.continue() : route.fulfill({ status: 404 });
  });
  await openInfo(page);
  const terms = page.getByRole("tab", { name: texts["Terms & Conditions"] });
  await page.getByRole("button", { name: texts.Retry }).or(terms).tap();
  await terms.waitFor();
});

const newRelease = async (page: Page, address: string) => {
  await page.route(/InfoPage-/, (route) => route.fulfill({ status: 404 }));
  await page.route(address, (route) =>
    route.fulfill({ contentType: "text/html", body: "<style>#splash {}</style><p>The new release" }),
  );
};

/** No page that is loaded at rest. */
const openInfo = async (page: Page) => {
  await page.getByRole("button", { name: texts.Menu }).tap();
  await page.getByRole("button", { name: texts.Info }).tap();
};

test("whoever opens a page that a new release took away gets that release", async () => {
  const { page, address } = await openSite();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  await newRelease(page, address);
  await openInfo(page);
  await page.getByText("The new release").waitFor();
});

test("a new release waits until a deposit on its way has been answered", async () => {
  const { page, address } = await openSite({ player: "demo" });
  await page.getByRole("button", { name: texts.MenuFunds }).tap();
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
  await page.getByRole("button", { name: /^USDT.*TRC20/ }).tap();
  await page.getByLabel(texts.DepositAmount).fill("250000");
  await page.getByRole("checkbox").check();
  const send = await holdRequest(page, "**/deposits_store");
  await newRelease(page, address);
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
  await openInfo(page);
  const retry = page.getByRole("button", { name: texts.Retry });
  await retry.waitFor();
  send();
  await page.getByText(filled("Successfully deposit {amount}", "IDR 250,000")).waitFor();
  await page.getByRole("button", { name: "OK", exact: true }).tap();
  await retry.tap();
  await page.getByText("The new release").waitFor();
});

test("two presses that a busy page hears of at once are two steps", async () => {
  const { page } = await openSite();
  const home = page.getByText("Welcome to the Demo Site!").first();
  await page.getByRole("button", { name: texts.Promos }).tap();
  await home.waitFor({ state: "hidden" });
  await page.evaluate(() => history.go(-2));
  await home.waitFor();
  await page.getByText(texts["Press again to exit"]).waitFor();
});

test("the back button walks back through the pages and leaves only when pressed twice on the first", async () => {
  const { page, back, address } = await openSite();
  await page.getByRole("button", { name: texts.Promos }).tap();
  await page.getByText("Welcome to the Demo Site!").first().waitFor({ state: "hidden" });
  await back();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  await back();
  await page.getByText(texts["Press again to exit"]).waitFor();
  expect(page.url()).toBe(address);
  // On a busy machine these two presses may lie further apart than the two seconds that count.
  const left = () =>
    page.waitForURL("about:blank", { timeout: 1000 }).then(
      () => true,
      () => false,
    );
  do await back();
  while (!(await left()));
});
