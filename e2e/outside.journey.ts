/*
 * Checks in a browser that content from outside the client stays within its bounds: the site's own
 * HTML, third-party pages in an iframe, and games. The tests change server responses through
 * Playwright routes, act on the page like a player, and then look for traces such as a changed
 * title, an opener or a readable balance. Each test opens its own site, so no state passes from
 * one to the next. A route has to be registered before the request that it changes, which is why
 * some sites start blank and are opened by address later.
 */
import type { Frame, Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { getGameButton, getGameFrame, openCategory } from "./games.ts";
import { texts } from "./texts.ts";

/**
 * Leaves a visible trace: if any copy runs, the tab's title becomes "hit". `top` makes this work
 * from a nested iframe, too.
 */
const attack = "top.document.title = 'hit'";

/** Each line tries another way to affect the client from the area for the site's HTML. */
const hostileHtml = `
<style>:host, .cover { position: fixed !important; inset: 0 !important; z-index: 99999 !important; width: 100vw }</style>
<div class="cover">Cover</div>
<script>${attack}</script><img src="none" onerror="${attack}"><details open ontoggle="${attack}">Details</details>
<svg onload="${attack}"></svg><iframe src="javascript:${attack}"></iframe><base href="https://other.example/">
<a href="javascript:${attack}">Bad link</a>
<form action="https://other.example/"><input type="password"><button>Log in</button></form>
<button popovertarget="over">Open</button><div id="over" popover>Pop-over</div>`;

/** Replaces the HTML of the site's custom page, and opens that page. */
const openCustomPage = async (page: Page, address: string, html: string) => {
  // Has to be registered before `goto`, because the client may request this data while it starts.
  // The server's response is kept except for the one field with the custom page's HTML.
  await page.route("**/getCommonViewData", async (route) => {
    const response = await route.fetch();
    const common = await response.json();
    common.website_contents.custom_menu_mobile = html;
    await route.fulfill({ response, json: common });
  });
  await page.goto(address);
  await page.getByRole("button", { name: texts.Menu }).tap();
  await page.getByRole("button", { name: "Tournament", exact: true }).tap();
};

test("hostile HTML of the site can't run scripts, show a password field or cover the client", async () => {
  const { page, address } = await openSite({ blank: true });
  await openCustomPage(page, address, `<p>Beginning</p>${hostileHtml}`);
  // "attached" is enough here. The link has to exist in the DOM, but may be covered or outside the
  // visible area.
  await page.getByText("Bad link").waitFor({ state: "attached" });
  // Calls `click()` in the DOM instead of tapping, so elements that are hidden or covered are
  // clicked as well. `evaluateAll` doesn't wait and accepts an empty list, so a control that was
  // removed from the HTML is no error.
  for (const name of ["Bad link", "Open", "Log in"])
    await page
      .getByText(name, { exact: true })
      .evaluateAll((all) => all.map((one) => (one as HTMLElement).click()));
  // Waits until another image has failed to load. By then, the image in the hostile HTML has failed, too.
  await page.evaluate(
    () => new Promise((failed) => Object.assign(new Image(), { src: "none?", onerror: failed })),
  );
  expect(await page.title()).toBe("Demo Site");
  expect(await page.locator("input[type=password]").count()).toBe(0);
  // This tap fails if the HTML covers the header.
  await page.getByRole("button", { name: texts.Menu }).tap();
});

test("a link in the site's HTML opens in a new tab, and a wide table doesn't make the page wider", async () => {
  const { page, address } = await openSite({ blank: true });
  // Twelve cells with a word that doesn't wrap make the table wider than a phone's screen.
  const table = `<table><tr>${"<td>immovable</td>".repeat(12)}</tr></table>`;
  await openCustomPage(page, address, `<a href="${address}site/partners">Partners of ours</a>${table}`);
  // Starts waiting for the tab before the tap. In the opposite order, the event could fire before
  // anyone listens.
  const [tab] = await Promise.all([
    page.context().waitForEvent("page"),
    page.getByText("Partners of ours").tap(),
  ]);
  await tab.getByRole("heading", { name: "Partners" }).waitFor();
  // Without an opener, the new tab has no handle with which to navigate the client's tab.
  expect(await tab.evaluate(() => opener)).toBeNull();
  expect(page.url()).toBe(address);
  expect(await page.evaluate(() => document.body.scrollWidth <= innerWidth)).toBe(true);
});

/** Opens a third-party page in an iframe of the client. */
const openPartners = async (page: Page) => {
  // Returns the heading inside the iframe, so that a test can check later that the page is still
  // displayed.
  await page.getByRole("button", { name: texts.Menu }).tap();
  await page.getByRole("button", { name: "Partners", exact: true }).tap();
  const heading = page.frameLocator("iframe").getByRole("heading", { name: "Partners" });
  await heading.waitFor();
  return heading;
};

/** Navigates within the iframe, which adds an entry to the browser's history. */
const navigateInFrame = async (page: Page) => {
  // The first entry is the page's main frame, and the second is the iframe. The iframe therefore
  // has to be attached before this call.
  const frame = page.frames()[1] as Frame;
  await frame.evaluate(() => {
    location.href = "/site/partners?second";
  });
  // The query distinguishes the second address from the first. Without this wait, a test could go
  // on before the history has the new entry.
  await frame.waitForURL(/second/);
};

test("leaving a third-party page requires a confirmation and removes its entries from the browser's history", async () => {
  const { page, pressBack, waitForClearedHistory } = await openSite();
  const heading = await openPartners(page);
  const confirmation = page.getByText(texts["Are you sure want to exit?"]);
  // The first press must ask instead of leaving. "No" then hides the question and keeps the
  // third-party page open, which the wait for its heading proves.
  await pressBack();
  await page.getByRole("button", { name: texts.No }).tap();
  await confirmation.waitFor({ state: "hidden" });
  await heading.waitFor();
  await navigateInFrame(page);
  await page.getByRole("button", { name: texts.Close }).tap();
  await page.getByRole("button", { name: texts.Yes }).tap();
  await waitForClearedHistory();
  expect(await page.locator("iframe").count()).toBe(0);
  // The hint about exiting has to appear at the first press. An entry left behind by the iframe
  // would use up this press instead.
  await pressBack();
  await page.getByText(texts["Press again to exit"]).waitFor();
});

test("after a reload with a third-party page open, the first press of the back button skips that page's history entries", async () => {
  const { page, pressBack, waitForClearedHistory } = await openSite();
  await openPartners(page);
  await navigateInFrame(page);
  await page.reload();
  // Waits until the splash screen no longer covers the button.
  await page.getByRole("button", { name: texts.Menu }).tap({ trial: true });
  // The iframe's entries survive the reload, so the test waits for the client to deal with them
  // before it presses the back button.
  await waitForClearedHistory();
  await pressBack();
  await page.getByText(texts["Press again to exit"]).waitFor();
});

/** Lets a script in this page or iframe request the player's balance, and returns the response. */
const readBalanceFrom = (context: Page | Frame) =>
  context.evaluate(async () => {
    const headers = { "d-key": "DEMO247", "x-api-key": "demo-key" };
    // A request that the browser blocks rejects, which becomes `undefined` here. Any response that
    // arrives, even one with an error status, is returned as text, so `undefined` means that the
    // script couldn't read anything. The address is resolved against the URL of the calling page
    // or iframe.
    const response = await fetch(new URL("/site/api/getBal", location.href), { headers }).catch(
      () => undefined,
    );
    return response?.text();
  });

test("a game on the site's own origin can't read the player's balance, neither in an iframe nor in a new tab", async () => {
  const { page } = await openSite({ player: "demo" });
  await openCategory(page, texts.Casino);
  // Proves that the request works from the client itself. Without this, a mistake in the request
  // would look like successful isolation further down.
  expect(await readBalanceFrom(page)).toContain("1,250,000.50");
  // Removes the header that isolates third-party content, because not every server sends it.
  await page.context().route("**/site/game/**", async (route) => {
    const response = await route.fetch();
    const { "content-security-policy": _, ...headers } = response.headers();
    await route.fulfill({ response, headers });
  });
  await getGameButton(page, "Golden Hall").tap();
  await getGameFrame(page, "Golden Hall").getByRole("button", { name: "Spin" }).waitFor();
  const frame = page.frames()[1] as Frame;
  // With the header gone, the iframe's `sandbox` attribute has to isolate the game by itself.
  expect(await readBalanceFrom(frame)).toBeUndefined();
  expect(await page.locator("iframe").getAttribute("sandbox")).not.toContain("downloads");
  const openInNewTab = async () => {
    const [tab] = await Promise.all([
      page.context().waitForEvent("page"),
      frame.evaluate(() => void window.open(location.href)),
    ]);
    await tab.getByRole("button", { name: "Spin" }).waitFor();
    return tab;
  };
  // A tab opened by a sandboxed iframe can inherit its restrictions. This checks that the game
  // doesn't get rid of them by opening itself again.
  expect(await readBalanceFrom(await openInNewTab())).toBeUndefined();
  expect(await page.getByRole("button", { name: texts["Open in a new tab"] }).count()).toBe(0);

  // Restores the `Content-Security-Policy` header. It isolates the game even in a tab that the client hasn't opened.
  await page.context().unroute("**/site/game/**");
  const tab = await page.context().newPage();
  await tab.goto(frame.url());
  expect(await readBalanceFrom(tab)).toBeUndefined();
});

/** Lowest contrast ratio between text and background in the site's HTML. Text below 3 is hard to read. */
const measureLowestContrast = (page: Page) =>
  page.evaluate(() => {
    const canvas = document.createElement("canvas").getContext("2d", { willReadFrequently: true });
    if (!canvas) return 0;
    // Paints the colours on top of each other on a single pixel and reads the result, so the
    // browser itself converts each colour format and blends translucent layers. White comes first
    // to cover what the previous call left behind.
    const getLuminance = (colours: string[]) => {
      canvas.fillStyle = "#fff";
      for (const colour of ["#fff", ...colours]) {
        canvas.fillStyle = colour;
        canvas.fillRect(0, 0, 1, 1);
      }
      // The spread creates an ordinary array. `map` on the clamped byte array would round each
      // fraction to 0 or 1.
      const [red = 0, green = 0, blue = 0] = [...canvas.getImageData(0, 0, 1, 1).data].map(
        (part) => (part / 255) ** 2.2,
      );
      return 0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05;
    };
    // Lists the backgrounds from the outermost element to the innermost, the order in which they
    // have to be painted. At the top of a shadow root it continues with the host. At the top of
    // the document there is no host, which ends the recursion.
    const getBackgrounds = (element: Element | null): string[] => {
      if (!element) return [];
      const above = element.parentElement ?? (element.getRootNode() as ShadowRoot).host;
      return [...getBackgrounds(above ?? null), getComputedStyle(element).backgroundColor];
    };
    const contrasts: number[] = [];
    for (const { shadowRoot } of document.querySelectorAll("*"))
      for (const element of shadowRoot?.querySelectorAll("body *") ?? []) {
        // Skips elements without text of their own, such as wrappers, whose colour may not be
        // visible anywhere.
        if (![...element.childNodes].some((node) => node instanceof Text && node.data.trim())) continue;
        const [text, background] = [[getComputedStyle(element).color], getBackgrounds(element)].map(
          getLuminance,
        ) as [number, number];
        contrasts.push(Math.max(text, background) / Math.min(text, background));
      }
    // 0 means that no text has been found yet, so polling goes on. `Math.min()` without arguments
    // is Infinity, which would pass at once.
    return contrasts.length > 0 ? Math.min(...contrasts) : 0;
  });

// Each row holds the title, the template, the theme and whether to imitate an old browser. The
// third row repeats the first one's design in the old browser.
test.each([
  ["on a dark page", "tarvel", "2", false],
  ["on a light page", "yurel", "9", false],
  ["in an old browser", "tarvel", "2", true],
])("%s, text pasted from Word is readable and fits its area", async (_, template, theme, oldBrowser) => {
  const { page } = await openSite({ settings: { template, theme }, player: "demo", oldBrowser });
  // Elements without a shadow root, or without a body in it, count as fitting, so this proves
  // something only after the HTML has been displayed.
  const fitsWidth = () =>
    page.evaluate(() =>
      [...document.querySelectorAll("*")].every(({ shadowRoot }) => {
        const body = shadowRoot?.querySelector("body");
        return !body || body.scrollWidth <= body.clientWidth;
      }),
    );
  await page.getByRole("button", { name: texts.MenuMemo }).tap();
  await page.getByText("One year with us").tap();
  await page.getByText("Dear player").last().waitFor();
  await expect.poll(() => measureLowestContrast(page)).toBeGreaterThan(3);
  expect(await fitsWidth()).toBe(true);
  await page.getByRole("tab", { name: texts.announcement }).tap();
  await page.getByRole("button", { name: "New opening hours" }).tap();
  const liveChat = page.getByRole("link", { name: "live chat" });
  await liveChat.waitFor();
  await expect.poll(() => measureLowestContrast(page)).toBeGreaterThan(3);

  // A link to the site's own URL opens a page of the client and closes the pop-ups above it.
  await liveChat.tap();
  await page.getByRole("region", { name: texts.Banners }).waitFor();
  await page.getByRole("button", { name: texts.Menu }).tap();
  await page.getByRole("button", { name: texts.Promos }).tap();
  await page.getByRole("button", { name: /Live tables/ }).tap();
  const popup = page.getByRole("dialog");
  await popup.getByText("films.example/embed/live-tables").waitFor();
  await expect.poll(() => measureLowestContrast(page)).toBeGreaterThan(3);
  expect(await fitsWidth()).toBe(true);
  await popup.getByText("what else there is").tap();
  await popup.waitFor({ state: "detached" });
  // The link inside the pop-up has to be handled within the client, so no second tab may exist.
  expect(page.context().pages()).toHaveLength(1);
});
