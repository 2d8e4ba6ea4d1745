import { mkdirSync, writeFileSync } from "node:fs";
import { type Browser, chromium, type Page, type Route } from "playwright-core";
import { preview } from "vite";
import { afterAll, onTestFinished } from "vitest";
import { demoSite } from "../demo-site/plugin.ts";
import { launchOptions } from "../scripts/chromium.mjs";
import { openPhone } from "../scripts/phone.mjs";

export type SiteOptions = {
  /**
   * What the demo site shall be from the start: `{ template: "yurel", theme: "7" }`. It greets with a pop-up
   * only where a journey asks for one.
   */
  settings?: Record<string, string>;
  /** Somebody who is logged in already, by user name. */
  player?: string;
  width?: number;
  height?: number;
  /** The oldest browser that the client is for, in place of the newest. */
  oldest?: boolean;
  /** A page that the browser translates: only a text in an element of its own still changes there. */
  translated?: boolean;
  /** Leaves the page empty, for a journey that prepares something before the client starts. */
  unopened?: boolean;
};

export type OpenSite = {
  page: Page;
  /** Ends with "/". */
  address: string;
  /** Console errors, uncaught errors and failed requests so far. */
  faults: string[];
  /** Changes the demo site as /site/demo does: `change("status=0")`. */
  change: (setting: string) => Promise<void>;
  /** Presses the browser's back button. */
  back: () => Promise<void>;
  /** Waits until the client has cleared away what pages in a frame have left in its history. */
  historyCleared: () => Promise<void>;
};

let browser: Promise<Browser> | undefined;

afterAll(async () => {
  await (await browser)?.close();
  browser = undefined;
});

/** The built client with a demo site of its own. Ends with its journey. */
export async function serveSite(settings?: SiteOptions["settings"]) {
  const server = await preview({
    configFile: false,
    logLevel: "warn",
    plugins: [demoSite()],
    build: { outDir: process.env.CLIENT_BUILD },
    // As a site should serve it: see the README.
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
  const change = async (setting: string) => {
    const reply = await fetch(`${address}site/demo?${setting}`);
    if (!reply.ok) throw new Error(await reply.text());
  };
  for (const setting of Object.entries({ popup: "none", ...settings })) await change(setting.join("="));
  return { address, change };
}

/** The site on a phone's page. Closed with its journey. */
export async function openSite(options: SiteOptions = {}): Promise<OpenSite> {
  const { address, change } = await serveSite(options.settings);
  browser ??= chromium.launch(launchOptions());
  const page = await openPhone(await browser, address, options);
  onTestFinished(async ({ task }) => {
    if (task.result?.state === "fail" && !page.isClosed()) keepPicture(await page.screenshot(), task.name);
    // What loads at rest may still be on its way through a journey's own answers.
    await page.unrouteAll({ behavior: "ignoreErrors" });
    await page.context().unrouteAll({ behavior: "ignoreErrors" });
    // A page left open slows down the journeys that follow.
    await page.context().close();
  });
  if (options.oldest) {
    await page.addInitScript(removeNewApis);
    await page.route(/\.(css|js)$/, removeRelativeColours);
  }
  if (options.translated) await page.addInitScript(translate);
  const faults = collectFaults(page);
  await page.addInitScript(noteClimbs);
  const climbed = async () => {
    await page.waitForFunction(() => {
      const client = globalThis as Climber;
      const done = client.climbed || location.protocol === "about:";
      client.climbed = false;
      return done;
    });
  };
  const back = async () => {
    await page.evaluate(() => {
      (globalThis as Climber).climbed = false;
      history.back();
    });
    await climbed();
  };
  if (!options.unopened) await page.goto(address);
  return { page, address, faults, change, back, historyCleared: climbed };
}

type Climber = { climbed?: boolean };

/** The client hears of the back button on an entry beneath its own, and then climbs up again, unless it is left. */
function noteClimbs() {
  addEventListener("popstate", () => {
    if (!history.state?.depth) (globalThis as Climber).climbed = true;
  });
}

/** Takes from a page what Chrome 111 or Safari 16.4 lack. Types tell nothing of it: they know every browser's newest. */
function removeNewApis() {
  const lacking: [object, string[]][] = [
    [URL, ["canParse", "parse"]],
    [AbortSignal, ["any"]],
    [Element.prototype, ["checkVisibility", "moveBefore"]],
    [HTMLElement.prototype, ["popover", "showPopover", "hidePopover", "togglePopover"]],
    [Document.prototype, ["startViewTransition"]],
    [globalThis, ["navigation", "requestIdleCallback", "scheduler", "cookieStore"]],
    // Not of the page, but of the language: for libraries.
    [Promise, ["withResolvers", "try"]],
    [Object, ["groupBy"]],
    [Map, ["groupBy"]],
    [Set.prototype, ["union", "intersection", "difference", "isSubsetOf"]],
  ];
  for (const [owner, names] of lacking) for (const name of names) Reflect.deleteProperty(owner, name);
}

/** These browsers can't reckon with colours. */
async function removeRelativeColours(route: Route) {
  const response = await route.fetch();
  await route.fulfill({
    response,
    body: (await response.text()).replace(/\b(lab|lch|rgb)\(from /g, "unknown(from "),
  });
}

/** As browsers do it: each text gives way to elements with another one. Here that says the same. */
function translate() {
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

/** A browser without windows doesn't tell a tab that it is looked at again. */
export const fireVisibilityChange = (page: Page) =>
  page.evaluate(() => document.dispatchEvent(new Event("visibilitychange", { bubbles: true })));

/** What the player saw when a journey failed. */
export function keepPicture(picture: Buffer, journey: string) {
  const path = `shots/failed ${journey.replace(/[^\w ,-]+/g, "")}.png`;
  mkdirSync("shots", { recursive: true });
  writeFileSync(path, picture);
  console.log(`See ${path}`);
}

function collectFaults(page: Page): string[] {
  const faults: string[] = [];
  page.on("console", (message) => {
    if (message.type() === "error") faults.push(`console: ${message.text()}`);
  });
  page.on("pageerror", (error) => faults.push(`uncaught: ${error.message}`));
  page.on("requestfailed", (request) => {
    faults.push(`${request.method()} ${request.url()}: ${request.failure()?.errorText}`);
  });
  page.on("response", (response) => {
    if (response.status() >= 400) {
      faults.push(`${response.request().method()} ${response.url()}: ${response.status()}`);
    }
  });
  return faults;
}
