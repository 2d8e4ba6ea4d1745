import { mkdirSync, writeFileSync } from "node:fs";
import { type Browser, chromium, type Page, type Route } from "playwright-core";
import { preview } from "vite";
import { afterAll, onTestFinished } from "vitest";
import { demoSite } from "../demo-site/plugin.ts";
import { getLaunchOptions } from "../scripts/chromium.mjs";
import { openPhone } from "../scripts/phone.mjs";

export type SiteOptions = {
  /**
   * Initial settings of the demo site, for example `{ template: "yurel", theme: "7" }`. By default, the demo site shows
   * no welcome pop-up.
   */
  settings?: Record<string, string>;
  /** User name of a player who is already logged in. */
  player?: string;
  width?: number;
  height?: number;
  /** Simulates the oldest supported browser. */
  oldBrowser?: boolean;
  /** Simulates a browser that translates the page. React can then only update texts that have their own element. */
  translated?: boolean;
  /** Doesn't open the client, so that the test can prepare something first. */
  blank?: boolean;
};

export type OpenSite = {
  page: Page;
  /** URL of the site, which ends with "/". */
  address: string;
  /** Console errors, uncaught errors and failed requests so far. */
  errors: string[];
  /** Changes a setting of the demo site or runs one of its actions: `changeSite("status=0")`. */
  changeSite: (setting: string) => Promise<void>;
  /** Presses the browser's back button and waits until the client has handled it. */
  pressBack: () => Promise<void>;
  /** Waits until the client has removed the history entries of pages in an iframe. */
  waitForClearedHistory: () => Promise<void>;
};

let browser: Promise<Browser> | undefined;

afterAll(async () => {
  await (await browser)?.close();
  browser = undefined;
});

/** Serves the built client with its own demo site until the end of the test. */
export async function serveSite(settings?: SiteOptions["settings"]) {
  const server = await preview({
    configFile: false,
    logLevel: "warn",
    plugins: [demoSite()],
    build: { outDir: process.env.CLIENT_BUILD },
    // A site should send these headers, as in deploy/nginx.conf.
    preview: {
      host: "127.0.0.1",
      port: 0,
      cors: false,
      headers: {
        "Content-Security-Policy": "frame-ancestors 'self'; object-src 'none'",
        "Cross-Origin-Opener-Policy": "same-origin-allow-popups",
      },
    },
  });
  onTestFinished(() => server.close());
  const address = server.resolvedUrls?.local[0] ?? "";
  const changeSite = async (setting: string) => {
    const response = await fetch(`${address}site/demo?${setting}`);
    if (!response.ok) throw new Error(await response.text());
  };
  for (const setting of Object.entries({ popup: "none", ...settings })) await changeSite(setting.join("="));
  return { address, changeSite };
}

/**
 * Opens a page with the size of a phone, and the client in it unless `blank` is set. The page is closed at the end of
 * the test.
 */
export async function openSite(options: SiteOptions = {}): Promise<OpenSite> {
  const { address, changeSite } = await serveSite(options.settings);
  browser ??= chromium.launch(getLaunchOptions());
  const page = await openPhone(await browser, address, options);
  onTestFinished(async ({ task }) => {
    if (task.result?.state === "fail" && !page.isClosed()) saveScreenshot(await page.screenshot(), task.name);
    // Ignores errors of the test's route handlers, because the client may still be preloading files.
    await page.unrouteAll({ behavior: "ignoreErrors" });
    await page.context().unrouteAll({ behavior: "ignoreErrors" });
    // An open page would slow down the next tests.
    await page.context().close();
  });
  if (options.oldBrowser) {
    await page.addInitScript(removeNewApis);
    await page.route(/\.(css|js)$/, removeRelativeColours);
  }
  if (options.translated) await page.addInitScript(simulateTranslation);
  const errors = collectErrors(page);
  await page.addInitScript(trackReturns);
  const waitForReturn = async () => {
    await page.waitForFunction(() => {
      const client = globalThis as TrackedWindow;
      const isDone = client.hasReturned || location.protocol === "about:";
      client.hasReturned = false;
      return isDone;
    });
  };
  const pressBack = async () => {
    await page.evaluate(() => {
      (globalThis as TrackedWindow).hasReturned = false;
      history.back();
    });
    await waitForReturn();
  };
  if (!options.blank) await page.goto(address);
  return { page, address, errors, changeSite, pressBack, waitForClearedHistory: waitForReturn };
}

type TrackedWindow = { hasReturned?: boolean };

/** After each press of the back button, the client returns to its own history entry, which has depth 0. */
function trackReturns() {
  addEventListener("popstate", () => {
    if (!history.state?.depth) (globalThis as TrackedWindow).hasReturned = true;
  });
}

/**
 * Removes APIs that Chrome 111 or Safari 16.4 lack. The type checker doesn't report them, because its types include the
 * newest APIs.
 */
function removeNewApis() {
  const missingApis: [object, string[]][] = [
    [URL, ["canParse", "parse"]],
    [AbortSignal, ["any"]],
    [Element.prototype, ["checkVisibility", "moveBefore"]],
    [HTMLElement.prototype, ["popover", "showPopover", "hidePopover", "togglePopover"]],
    [Document.prototype, ["startViewTransition"]],
    [globalThis, ["navigation", "requestIdleCallback", "scheduler", "cookieStore"]],
    // Features of the JavaScript language, which libraries might use.
    [Promise, ["withResolvers", "try"]],
    [Object, ["groupBy"]],
    [Map, ["groupBy"]],
    [Set.prototype, ["union", "intersection", "difference", "isSubsetOf"]],
  ];
  for (const [owner, names] of missingApis) for (const name of names) Reflect.deleteProperty(owner, name);
}

/** The oldest supported browsers have no relative colours. */
async function removeRelativeColours(route: Route) {
  const response = await route.fetch();
  await route.fulfill({
    response,
    body: (await response.text()).replace(/\b(lab|lch|rgb)\(from /g, "unknown(from "),
  });
}

/**
 * Replaces each text node with an element, as browsers do when they translate a page. The text itself stays the same.
 */
function simulateTranslation() {
  const replace = (node: Node) => {
    if (node instanceof HTMLElement) for (const inner of [...node.childNodes]) replace(inner);
    if (!(node instanceof Text) || !node.data.trim() || node.parentElement?.closest("font, script, style"))
      return;
    const font = document.createElement("font");
    font.textContent = node.data;
    node.replaceWith(font);
  };
  new MutationObserver((changes) => {
    for (const { addedNodes } of changes) for (const node of addedNodes) replace(node);
  }).observe(document, { childList: true, subtree: true });
}

/** Headless browsers don't send this event when the player returns to a tab. */
export const fireVisibilityChange = (page: Page) =>
  page.evaluate(() => document.dispatchEvent(new Event("visibilitychange", { bubbles: true })));

export function saveScreenshot(screenshot: Buffer, testName: string) {
  const path = `shots/failed ${testName.replace(/[^\w ,-]+/g, "")}.png`;
  mkdirSync("shots", { recursive: true });
  writeFileSync(path, screenshot);
  console.log(`See ${path}`);
}

function collectErrors(page: Page): string[] {
  const errors: string[] = [];
  page.on("console", (message) => {
    if (message.type() === "error") errors.push(`console: ${message.text()}`);
  });
  page.on("pageerror", (error) => errors.push(`uncaught: ${error.message}`));
  page.on("requestfailed", (request) => {
    errors.push(`${request.method()} ${request.url()}: ${request.failure()?.errorText}`);
  });
  page.on("response", (response) => {
    if (response.status() >= 400) {
      errors.push(`${response.request().method()} ${response.url()}: ${response.status()}`);
    }
  });
  return errors;
}
