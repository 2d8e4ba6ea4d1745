import type { Frame, Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { game, gameFrame, openCategory } from "./games.ts";
import { texts } from "./texts.ts";

const hit = "top.document.title = 'hit'";

/** Each line tries another way out of the place that a site's text has in the client. */
const hostileText = `
<style>:host, .cover { position: fixed !important; inset: 0 !important; z-index: 99999 !important; width: 100vw }</style>
<div class="cover">Cover</div>
<script>${hit}</script><img src="none" onerror="${hit}"><details open ontoggle="${hit}">Details</details>
<svg onload="${hit}"></svg><iframe src="javascript:${hit}"></iframe><base href="https://other.example/">
<a href="javascript:${hit}">Bad link</a>
<form action="https://other.example/"><input type="password"><button>Log in</button></form>
<button popovertarget="over">Open</button><div id="over" popover>Pop-over</div>`;

/** Puts a text of one's own into the page that the site writes for itself, and opens it. */
const openCustomPage = async (page: Page, address: string, text: string) => {
  await page.route("**/getCommonViewData", async (route) => {
    const reply = await route.fetch();
    const common = await reply.json();
    common.website_contents.custom_menu_mobile = text;
    await route.fulfill({ response: reply, json: common });
  });
  await page.goto(address);
  await page.getByRole("button", { name: texts.Menu }).tap();
  await page.getByRole("button", { name: "Tournament" }).tap();
};

test("a hostile text of the site runs nothing, asks for nothing and covers nothing", async () => {
  const { page, address } = await openSite({ unopened: true });
  await openCustomPage(page, address, `<p>Beginning</p>${hostileText}`);
  await page.getByText("Bad link").waitFor({ state: "attached" });
  for (const name of ["Bad link", "Open", "Log in"])
    await page
      .getByText(name, { exact: true })
      .evaluateAll((all) => all.map((one) => (one as HTMLElement).click()));
  // What fails later than the hostile picture.
  await page.evaluate(
    () => new Promise((failed) => Object.assign(new Image(), { src: "none?", onerror: failed })),
  );
  expect(await page.title()).toBe("Demo Site");
  expect(await page.locator("input[type=password]").count()).toBe(0);
  // The header can still be reached.
  await page.getByRole("button", { name: texts.Menu }).tap();
});

test("a link in a text of the site opens beside the client, a wide table scrolls in its place", async () => {
  const { page, address } = await openSite({ unopened: true });
  const table = `<table><tr>${"<td>immovable</td>".repeat(12)}</tr></table>`;
  await openCustomPage(page, address, `<a href="${address}site/partners">Partners of ours</a>${table}`);
  const [tab] = await Promise.all([
    page.context().waitForEvent("page"),
    page.getByText("Partners of ours").tap(),
  ]);
  await tab.getByRole("heading", { name: "Partners" }).waitFor();
  expect(await tab.evaluate(() => opener)).toBeNull();
  expect(page.url()).toBe(address);
  expect(await page.evaluate(() => document.body.scrollWidth <= innerWidth)).toBe(true);
});

/** A page of others in a frame of the client. */
const openPartners = async (page: Page) => {
  await page.getByRole("button", { name: texts.Menu }).tap();
  await page.getByRole("button", { name: "Partners" }).tap();
  const heading = page.frameLocator("iframe").getByRole("heading", { name: "Partners" });
  await heading.waitFor();
  return heading;
};

/** Follows a link within it, which leaves an entry in the browser's history. */
const goOnInFrame = async (page: Page) => {
  const frame = page.frames()[1] as Frame;
  await frame.evaluate(() => {
    location.href = "/site/partners?second";
  });
  await frame.waitForURL(/second/);
};

test("a foreign page asks before it is left, and leaves nothing in the way back", async () => {
  const { page, back, historyCleared } = await openSite();
  const heading = await openPartners(page);
  const question = page.getByText(texts["Are you sure want to exit?"]);
  await back();
  await page.getByRole("button", { name: texts.No }).tap();
  await question.waitFor({ state: "hidden" });
  await heading.waitFor();
  await goOnInFrame(page);
  await page.getByRole("button", { name: texts.Close }).tap();
  await page.getByRole("button", { name: texts.Yes }).tap();
  await historyCleared();
  expect(await page.locator("iframe").count()).toBe(0);
  await back();
  await page.getByText(texts["Press again to exit"]).waitFor();
});

test("after a reload over a foreign page the back button works at once", async () => {
  const { page, back, historyCleared } = await openSite();
  await openPartners(page);
  await goOnInFrame(page);
  await page.reload();
  // The page stands beneath the splash for a while: from here on a finger reaches it.
  await page.getByRole("button", { name: texts.Menu }).tap({ trial: true });
  await historyCleared();
  await back();
  await page.getByText(texts["Press again to exit"]).waitFor();
});

/** What a script of a page learns of the player's purse. */
const balanceReadableFrom = (place: Page | Frame) =>
  place.evaluate(async () => {
    const headers = { "d-key": "DEMO247", "x-api-key": "demo-key" };
    const reply = await fetch(new URL("/site/api/getBal", location.href), { headers }).catch(() => undefined);
    return reply?.text();
  });

test("a game at the site's own address reaches no purse: not in its frame, nor in a window of its own", async () => {
  const { page } = await openSite({ player: "demo" });
  await openCategory(page, texts.Casino);
  expect(await balanceReadableFrom(page)).toContain("1,250,000.50");
  // Not every server says what belongs to others.
  await page.context().route("**/site/game/**", async (route) => {
    const response = await route.fetch();
    const { "content-security-policy": _, ...headers } = response.headers();
    await route.fulfill({ response, headers });
  });
  await game(page, "Golden Hall").tap();
  await gameFrame(page, "Golden Hall").getByRole("button", { name: "Spin" }).waitFor();
  const frame = page.frames()[1] as Frame;
  expect(await balanceReadableFrom(frame)).toBeUndefined();
  expect(await page.locator("iframe").getAttribute("sandbox")).not.toContain("downloads");
  const openItself = async () => {
    const [tab] = await Promise.all([
      page.context().waitForEvent("page"),
      frame.evaluate(() => void window.open(location.href)),
    ]);
    await tab.getByRole("button", { name: "Spin" }).waitFor();
    return tab;
  };
  expect(await balanceReadableFrom(await openItself())).toBeUndefined();
  expect(await page.getByRole("button", { name: texts["Open in a new tab"] }).count()).toBe(0);

  // This one does: then it may be opened from anywhere.
  await page.context().unroute("**/site/game/**");
  const tab = await page.context().newPage();
  await tab.goto(frame.url());
  expect(await balanceReadableFrom(tab)).toBeUndefined();
});

/** How much lighter the one is than the other, for each text in a site's own HTML: below 3 it can't be read. */
const weakestContrast = (page: Page) =>
  page.evaluate(() => {
    const canvas = document.createElement("canvas").getContext("2d", { willReadFrequently: true });
    if (!canvas) return 0;
    const luminance = (colours: string[]) => {
      canvas.fillStyle = "#fff";
      for (const colour of ["#fff", ...colours]) {
        canvas.fillStyle = colour;
        canvas.fillRect(0, 0, 1, 1);
      }
      const [red = 0, green = 0, blue = 0] = [...canvas.getImageData(0, 0, 1, 1).data].map(
        (part) => (part / 255) ** 2.2,
      );
      return 0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05;
    };
    const groundsOf = (element: Element | null): string[] => {
      if (!element) return [];
      const above = element.parentElement ?? (element.getRootNode() as ShadowRoot).host;
      return [...groundsOf(above ?? null), getComputedStyle(element).backgroundColor];
    };
    const contrasts: number[] = [];
    for (const { shadowRoot } of document.querySelectorAll("*"))
      for (const element of shadowRoot?.querySelectorAll("body *") ?? []) {
        if (![...element.childNodes].some((node) => node instanceof Text && node.data.trim())) continue;
        const [text, ground] = [[getComputedStyle(element).color], groundsOf(element)].map(luminance) as [
          number,
          number,
        ];
        contrasts.push(Math.max(text, ground) / Math.min(text, ground));
      }
    return contrasts.length > 0 ? Math.min(...contrasts) : 0;
  });

test.each([
  ["on a dark page", "tarvel", "2", false],
  ["on a light page", "yurel", "9", false],
  ["in an old browser", "tarvel", "2", true],
])("what was pasted from Word can be read %s, and fits it", async (_, template, theme, oldest) => {
  const { page } = await openSite({ settings: { template, theme }, player: "demo", oldest });
  const fits = () =>
    page.evaluate(() =>
      [...document.querySelectorAll("*")].every(({ shadowRoot }) => {
        const body = shadowRoot?.querySelector("body");
        return !body || body.scrollWidth <= body.clientWidth;
      }),
    );
  await page.getByRole("button", { name: texts.MenuMemo }).tap();
  await page.getByText("One year with us").tap();
  await page.getByText("Dear player").last().waitFor();
  await expect.poll(() => weakestContrast(page)).toBeGreaterThan(3);
  expect(await fits()).toBe(true);
  await page.getByRole("tab", { name: texts.announcement }).tap();
  await page.getByRole("button", { name: "New opening hours" }).tap();
  const liveChat = page.getByRole("link", { name: "live chat" });
  await liveChat.waitFor();
  await expect.poll(() => weakestContrast(page)).toBeGreaterThan(3);

  // A link to the site's own page stays in the client, and leads away from what lies over it.
  await liveChat.tap();
  await page.getByRole("region", { name: texts.Banners }).waitFor();
  await page.getByRole("button", { name: texts.Menu }).tap();
  await page.getByRole("button", { name: texts.Promos }).tap();
  await page.getByRole("button", { name: /Live tables/ }).tap();
  const popup = page.getByRole("dialog");
  await popup.getByText("films.example/embed/live-tables").waitFor();
  await expect.poll(() => weakestContrast(page)).toBeGreaterThan(3);
  expect(await fits()).toBe(true);
  await popup.getByText("what else there is").tap();
  await popup.waitFor({ state: "detached" });
  expect(page.context().pages()).toHaveLength(1);
});
