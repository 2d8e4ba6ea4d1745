/*
 * Checks that themes change without a flash of wrong colours, lost input or a stale result. One
 * custom property of the root element stands for the whole theme, and the tests compare its value
 * before and after each change. The first two tests use the site from `openSite`, while the last
 * one calls the theme loader directly, on a development server and in a browser that are shared
 * through `beforeAll` and `afterAll`.
 */
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { type Browser, chromium, type Page } from "playwright-core";
import { createServer, type ViteDevServer } from "vite";
import { afterAll, beforeAll, expect, test } from "vitest";
import { getLaunchOptions } from "../scripts/chromium.mjs";
import { openPhone } from "../scripts/phone.mjs";
import { openSite } from "./browser.ts";
import { openCategory } from "./games.ts";
import { openLoginForm } from "./login.ts";
import { texts } from "./texts.ts";
import { holdRequest } from "./waiting.ts";

const getPageColour = (page: Page) =>
  page.evaluate(() => getComputedStyle(document.documentElement).getPropertyValue("--page-background-start"));

test("a site opened before has its own colours from the first frame, even on a slow connection", async () => {
  const { page } = await openSite({ settings: { template: "yurel", theme: "24" } });
  // The first visit has to have applied the theme before the reload, because the reload is
  // expected to start with it.
  await expect.poll(() => getPageColour(page)).toBe("#824ba8");

  // Slows down each stylesheet and script by 150 ms, so that a wrong colour at the start would
  // last for several frames.
  await page.route(/\.(css|js)$/, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 150));
    await route.continue();
  });
  // Runs in the new document before the page's own scripts, so the recording covers the start from
  // the first frame with a body.
  await page.addInitScript(() => {
    const seen = new Set<string>();
    Object.assign(globalThis, { seen });
    const recordColour = () => {
      if (document.body)
        seen.add(getComputedStyle(document.documentElement).getPropertyValue("--page-background-start"));
      requestAnimationFrame(recordColour);
    };
    recordColour();
  });
  await page.reload();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  // The set has one entry per distinct colour. A frame without the theme would add another one,
  // such as an empty string.
  expect(await page.evaluate(() => [...(globalThis as unknown as { seen: Set<string> }).seen])).toEqual([
    "#824ba8",
  ]);
});

test("a new theme is applied while a form is open, without losing its text and focus", async () => {
  const settings = { template: "yurel", theme: "24" };
  const { page, address, changeSite } = await openSite({ settings, blank: true });
  // The clock has to be replaced before the client loads, so that `fastForward` also moves the
  // times that the client has stored.
  await page.clock.install();
  await page.goto(address);
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  await changeSite("theme=20");
  const sendResponse = await holdRequest(page, "**/getCommonViewData*");
  // Opening a category reloads the site's data, unless it was requested in the last few seconds.
  await page.clock.fastForward(6000);
  await openCategory(page, texts.slots);
  await openLoginForm(page);
  const name = page.getByLabel(texts.username);
  await name.fill("mary_");
  // The response is still held, so the old colour shows that the form was filled in before the new
  // theme arrived.
  expect(await getPageColour(page)).toBe("#824ba8");
  sendResponse();
  await expect.poll(() => getPageColour(page)).toBe("#111");
  expect(await name.inputValue()).toBe("mary_");
  expect(await name.evaluate((input) => input === document.activeElement)).toBe(true);
});

// The built client doesn't export its theme loader, so the next test imports it from the development server.
let server: ViteDevServer;
let browser: Browser;
/**
 * A separate cache keeps this server from sharing prebundled files with another one. It is removed
 * after the tests.
 */
const cacheDir = mkdtempSync(join(tmpdir(), "client-themes-"));

beforeAll(async () => {
  server = await createServer({
    mode: "development",
    cacheDir,
    logLevel: "error",
    server: { host: "127.0.0.1", port: 0, hmr: false, watch: null },
  });
  await server.listen();
  browser = await chromium.launch(getLaunchOptions());
});

afterAll(async () => {
  // These are undefined if `beforeAll` has failed early, so the optional calls let the cleanup
  // reach the directory.
  await browser?.close();
  await server?.close();
  rmSync(cacheDir, { recursive: true, force: true });
});

/**
 * Shows several themes at the same time and waits for all of them. The code is a string, because Vitest would rewrite
 * the import.
 */
const showThemes = (page: Page, ...themes: string[]) => {
  // For example, "yurel 24" becomes the template "yurel" with the theme "24".
  const options = themes.map((name) => {
    const [template, theme] = name.split(" ");
    return { template, theme, staticBase: "/site/static" };
  });
  return page.evaluate(
    `import("/src/theme/loader.ts").then((loader) => Promise.all(${JSON.stringify(options)}.map(loader.showTheme)))`,
  );
};

test("the last of several themes is shown, and a theme whose stylesheet can't be loaded doesn't replace it", async () => {
  const address = server.resolvedUrls?.local[0] ?? "";
  const page = await openPhone(browser, address);
  await page.goto(`${address}themes.html?template=tarvel&theme=7`);
  await page.waitForSelector("[data-ready]");
  const fasterResponse = page.waitForResponse("**/yurel/theme-24.css");
  // Theme 8 is requested first, but its stylesheet is held until that of theme 24 has arrived. A
  // loader that simply shows whatever finishes last would end with theme 8.
  await page.route("**/yurel/theme-8.css", async (route) => {
    await (await fasterResponse).finished();
    await route.continue();
  });
  await showThemes(page, "yurel 8", "yurel 24");
  expect(await getPageColour(page)).toBe("#824ba8");

  await page.route("**/common/theme-14.css", (route) => route.abort());
  // Unlike the aborted request above, this one succeeds with status 200, but returns a page
  // instead of a stylesheet. The loader has to reject both.
  await page.route("**/common/theme-10.css", (route) =>
    route.fulfill({ contentType: "text/html", body: "<!doctype html><p>Not found" }),
  );
  for (const lost of ["tarvel 14", "tarvel 10"]) {
    await showThemes(page, lost);
    expect(await getPageColour(page)).toBe("#824ba8");
  }
  expect(await page.locator("head link[href*=tables]").count()).toBe(2);
  await page.unroute("**/common/theme-14.css");
  // The same theme failed before, so the loader must request it again instead of remembering the
  // failure.
  await showThemes(page, "tarvel 14");
  expect(await getPageColour(page)).not.toBe("#824ba8");
});
