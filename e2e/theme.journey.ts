import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { type Browser, chromium, type Page } from "playwright-core";
import { createServer, type ViteDevServer } from "vite";
import { afterAll, beforeAll, expect, test } from "vitest";
import { launchOptions } from "../scripts/chromium.mjs";
import { openPhone } from "../scripts/phone.mjs";
import { openSite } from "./browser.ts";
import { openCategory } from "./games.ts";
import { openPanel } from "./login.ts";
import { texts } from "./texts.ts";
import { holdRequest } from "./waiting.ts";

const pageColour = (page: Page) =>
  page.evaluate(() => getComputedStyle(document.documentElement).getPropertyValue("--page-background-start"));

test("a site seen before opens in its own colours from the first frame on, on a slow line too", async () => {
  const { page } = await openSite({ settings: { template: "yurel", theme: "24" } });
  await expect.poll(() => pageColour(page)).toBe("#824ba8");

  await page.route(/\.(css|js)$/, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 150));
    await route.continue();
  });
  await page.addInitScript(() => {
    const seen = new Set<string>();
    Object.assign(globalThis, { seen });
    const look = () => {
      if (document.body)
        seen.add(getComputedStyle(document.documentElement).getPropertyValue("--page-background-start"));
      requestAnimationFrame(look);
    };
    look();
  });
  await page.reload();
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  expect(await page.evaluate(() => [...(globalThis as unknown as { seen: Set<string> }).seen])).toEqual([
    "#824ba8",
  ]);
});

test("a theme changes under a half-typed form", async () => {
  const settings = { template: "yurel", theme: "24" };
  const { page, address, change } = await openSite({ settings, unopened: true });
  await page.clock.install();
  await page.goto(address);
  await page.getByText("Welcome to the Demo Site!").first().waitFor();
  await change("theme=20");
  const answer = await holdRequest(page, "**/getCommonViewData*");
  // A page full of games asks the site anew, unless it has just been asked.
  await page.clock.fastForward(6000);
  await openCategory(page, texts.slots);
  await openPanel(page);
  const name = page.getByLabel(texts.username);
  await name.fill("mary_");
  expect(await pageColour(page)).toBe("#824ba8");
  answer();
  await expect.poll(() => pageColour(page)).toBe("#111");
  expect(await name.inputValue()).toBe("mary_");
  expect(await name.evaluate((input) => input === document.activeElement)).toBe(true);
});

// The built client has no handle on its theme; the development server gives the loader itself.
let server: ViteDevServer;
let browser: Browser;
const cacheDir = mkdtempSync(join(tmpdir(), "client-themes-"));

beforeAll(async () => {
  server = await createServer({
    mode: "development",
    cacheDir,
    logLevel: "error",
    server: { host: "127.0.0.1", port: 0, hmr: false, watch: null },
  });
  await server.listen();
  browser = await chromium.launch(launchOptions());
});

afterAll(async () => {
  await browser?.close();
  await server?.close();
  rmSync(cacheDir, { recursive: true, force: true });
});

/** Asks for several themes at once and waits for all of them. Written as text: Vitest would rewrite the import. */
const show = (page: Page, ...themes: string[]) => {
  const looks = themes.map((wish) => {
    const [template, theme] = wish.split(" ");
    return { template, theme, staticBase: "/site/static" };
  });
  return page.evaluate(
    `import("/src/theme/loader.ts").then((loader) => Promise.all(${JSON.stringify(looks)}.map(loader.showTheme)))`,
  );
};

test("the last of quick changes shows, and a file that doesn't come changes nothing", async () => {
  const address = server.resolvedUrls?.local[0] ?? "";
  const page = await openPhone(browser, address);
  await page.goto(`${address}themes.html?template=tarvel&theme=7`);
  await page.waitForSelector("[data-ready]");
  const quicker = page.waitForResponse("**/yurel/theme-24.css");
  await page.route("**/yurel/theme-8.css", async (route) => {
    await (await quicker).finished();
    await route.continue();
  });
  await show(page, "yurel 8", "yurel 24");
  expect(await pageColour(page)).toBe("#824ba8");

  await page.route("**/common/theme-14.css", (route) => route.abort());
  await page.route("**/common/theme-10.css", (route) =>
    route.fulfill({ contentType: "text/html", body: "<!doctype html><p>Not found" }),
  );
  for (const lost of ["tarvel 14", "tarvel 10"]) {
    await show(page, lost);
    expect(await pageColour(page)).toBe("#824ba8");
  }
  expect(await page.locator("head link[href*=tables]").count()).toBe(2);
  await page.unroute("**/common/theme-14.css");
  await show(page, "tarvel 14");
  expect(await pageColour(page)).not.toBe("#824ba8");
});
