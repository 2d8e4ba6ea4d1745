import { readFileSync } from "node:fs";
import type { Page, Route } from "playwright-core";
import { expect } from "vitest";

type Options = Record<string, unknown>;
type Call = { callbackId: string; pluginId: string; methodName: string; options?: Options };
type Entry = { key: string; value: string; type: string; fileName: string; contentType: string };
type Request = {
  url: string;
  method?: string;
  headers?: Record<string, string>;
  data?: unknown;
  disableRedirects?: boolean;
};
type Download = { url: string; path: string };
type Opening = {
  url: string;
  customHeaders?: Record<string, string>;
  options: { clearCache: boolean; clearSessionCache: boolean };
};

const bridge = readFileSync(
  new URL("../node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js", import.meta.url),
  "utf8",
);

/** As Android's client reads what calls itself JSON: texts lose their quotes, and large numbers are an error. */
const decode = (body: string): unknown => {
  if (/^\s*-?\d+\s*$/.test(body) && Math.abs(Number(body)) >= 2 ** 31)
    throw Object.assign(new Error(`For input string: "${body.trim()}"`), { code: "NumberFormatException" });
  try {
    return JSON.parse(body);
  } catch {
    return body;
  }
};

type Phone = {
  /** Address of the site that the app is for. */
  site: string;
  player: string;
  /** What the camera sees. */
  photo: Buffer;
};

/**
 * Makes the page an Android phone and opens the client there: Capacitor's own bridge, and behind it plug-ins that do what
 * the real ones do.
 */
export async function openAndroid(page: Page, { site, player, photo }: Phone) {
  const calls: (Call & { options: Options })[] = [];
  const listeners: Call[] = [];
  const preferences = new Map<unknown, unknown>([
    ["isLoggedIn", "yes"],
    ["loginUserName", player],
  ]);

  const request = async ({ url, method = "GET", headers = {}, data, disableRedirects }: Request) => {
    const { "content-type": type, ...rest } = headers;
    const fields = (data as Entry[])?.map?.(({ key, value, type: kind, fileName, contentType }) => [
      key,
      kind === "string"
        ? value
        : { name: fileName, mimeType: contentType, buffer: Buffer.from(value, "base64") },
    ]);
    const body = fields ? { multipart: Object.fromEntries(fields) } : { data: data as string | undefined };
    // Without a content type the real one sends no body.
    const reply = await page.request.fetch(url, {
      method,
      ...(type && body),
      headers: fields || !type ? rest : headers,
      ...(disableRedirects && { maxRedirects: 0 }),
    });
    const text = await reply.text();
    const isJson = reply.headers()["content-type"]?.includes("json");
    return { status: reply.status(), headers: reply.headers(), url, data: isJson ? decode(text) : text };
  };

  const download = async ({ url, path }: Download) => {
    const response = await page.request.get(url);
    if (!response.ok()) throw new Error(`The download failed with HTTP status ${response.status()}.`);
    return { path };
  };

  /** The window above the client: a page like any other, with the same cookies. */
  let foreign: Page | undefined;
  /** Whether the device itself opens the next page there. */
  let asked = false;
  const openWindow = async ({ url, customHeaders, options }: Opening) => {
    const context = page.context();
    await foreign?.close();
    for (const { name, domain, path, expires } of await context.cookies())
      if (options.clearCache || (options.clearSessionCache && expires < 0))
        await context.clearCookies({ name, domain, path });
    const opened = await context.newPage();
    foreign = opened;
    let event = "browserPageLoaded";
    const tellOfPage = (url = opened.url()) => {
      // Of the first page it tells no address.
      void notify("InAppBrowser", event, event === "browserPageLoaded" ? {} : { url });
      event = "browserPageNavigationCompleted";
    };
    let shown = "";
    opened.on("load", () => tellOfPage());
    opened.on("framenavigated", (frame) => {
      if (frame !== opened.mainFrame()) return;
      const [at = ""] = frame.url().split("#");
      // A jump within the page.
      if (at === shown) tellOfPage();
      shown = at;
    });
    opened.on("close", async () => {
      if (foreign === opened) foreign = undefined;
      await notify("App", "resume");
    });
    const load = (address: string) => {
      asked = true;
      void opened.goto(address).catch(() => {});
    };
    // Each redirect, and each page that a page asks for, is broken off and loaded anew: the one before stays in the
    // history. Only forms go out as in a browser. Of a redirect it tells as of a page that has finished.
    const follow = async (route: Route) => {
      const request = route.request();
      if (!request.isNavigationRequest() || request.frame() !== opened.mainFrame()) return route.fallback();
      const isForm = request.method() === "POST";
      if (!asked && !isForm) {
        load(request.url());
        return route.abort("aborted");
      }
      asked = false;
      const headers = {
        ...request.headers(),
        ...(request.url() === url.replace(/#.*/, "") && customHeaders),
      };
      const response = await route.fetch({ headers, maxRedirects: 0 });
      const { location } = response.headers();
      if (!location) return route.fulfill({ response });
      const next = new URL(location, request.url()).href;
      tellOfPage(next);
      load(next);
      return route.abort("aborted");
    };
    // What is superseded by the next page, or closed with the window, is nobody's any more.
    await opened.route("**/*", (route) => follow(route).catch(() => {}));
    load(url);
  };
  const closeWindow = async () => {
    if (!foreign) throw new Error("There is no browser view to close.");
    await foreign.close();
  };

  const nothing = () => ({});
  const plugins: Record<string, Record<string, (options: Options) => unknown>> = {
    App: { getInfo: () => ({ version: "1.0.0" }), exitApp: nothing },
    AppLauncher: { openUrl: () => ({ completed: true }) },
    Camera: {
      getPhoto: () => ({ format: "jpeg", webPath: new URL("/_capacitor_file_/photo", page.url()).href }),
    },
    CapacitorHttp: { request: (options) => request(options as Request) },
    FileOpener: { open: nothing },
    FileTransfer: { downloadFile: (options) => download(options as Download) },
    Filesystem: { getUri: ({ path }) => ({ uri: `file:///cache/${path}` }) },
    InAppBrowser: { openInWebView: (options) => openWindow(options as Opening), close: closeWindow },
    Network: {},
    Preferences: {
      keys: () => ({ keys: [...preferences.keys()] }),
      get: ({ key }) => ({ value: preferences.get(key) ?? null }),
      set: ({ key, value }) => void preferences.set(key, value),
      remove: ({ key }) => void preferences.delete(key),
    },
    ScreenOrientation: { lock: nothing, unlock: nothing },
    StatusBar: { hide: nothing, show: nothing, setBackgroundColor: nothing, setStyle: nothing },
  };

  const answer = (call: Call, result: object, save = false) =>
    page.evaluate(
      (data) =>
        (globalThis as unknown as { androidBridge: MessagePort }).androidBridge.onmessage?.({
          data,
        } as MessageEvent),
      JSON.stringify({ ...call, ...result, save }),
    );

  const hearing = (plugin: string, event: string) =>
    listeners.filter(({ pluginId, options }) => pluginId === plugin && options?.eventName === event);
  const notify = async (plugin: string, event: string, data: object = {}) => {
    // What happens at the end of a journey reaches nobody.
    for (const call of hearing(plugin, event))
      await answer(call, { success: true, data }, true).catch(() => page.isClosed());
  };

  await page.exposeFunction("toDevice", async (message: string) => {
    const call = { options: {}, ...(JSON.parse(message) as Call) };
    const { pluginId, methodName, options } = call;
    calls.push(call);
    if (methodName === "addListener") return void listeners.push(call);
    if (methodName === "removeListener") {
      const place = listeners.findIndex(({ callbackId }) => callbackId === options.callbackId);
      return void listeners.splice(place, place < 0 ? 0 : 1);
    }
    try {
      await answer(call, { success: true, data: (await plugins[pluginId]?.[methodName]?.(options)) ?? {} });
    } catch (error) {
      const { message, code } = error as { message: string; code?: string };
      await answer(call, { success: false, error: { message, code } });
    }
  });
  const headers = Object.entries(plugins).map(([name, methods]) => ({
    name,
    methods: [
      { name: "addListener" },
      { name: "removeListener" },
      ...Object.keys(methods).map((method) => ({ name: method, rtype: "promise" })),
    ],
  }));
  await page.addInitScript(`if (top === window) {
    window.androidBridge = { postMessage: (message) => toDevice(message) };
    window.Capacitor = { DEBUG: false, isLoggingEnabled: false, Plugins: {} };
    ${bridge}
    window.Capacitor.PluginHeaders = ${JSON.stringify(headers)};
  }`);
  // The app's own files: for a browser they lie at another site than the back office.
  const app = site.replace("127.0.0.1", "app.localhost");
  await page.route(`${app}assets/*.js`, async (route) => {
    const response = await route.fetch({ url: route.request().url().replace(app, site) });
    const body = (await response.text()).replaceAll("/site/config/", `${site}site/config/`);
    await route.fulfill({ response, body });
  });
  await page.route("**/_capacitor_file_/photo", (route) => route.fulfill({ body: photo }));
  await page.goto(app);

  return {
    /** What the client has asked a plug-in for, the last time first. */
    asked: (plugin: string, method: string) =>
      calls.filter(({ pluginId, methodName }) => pluginId === plugin && methodName === method).reverse(),
    /** Lets a plug-in tell of something, as soon as the client listens. */
    tell: async (plugin: string, event: string, data: object = {}) => {
      await expect.poll(() => hearing(plugin, event).length).toBeGreaterThan(0);
      await notify(plugin, event, data);
    },
    /** The phone's back key, in the window above the client: it goes through the window's history, then closes it. */
    goBack: async () => {
      const opened = foreign as Page;
      const devtools = await opened.context().newCDPSession(opened);
      const { currentIndex, entries } = await devtools.send("Page.getNavigationHistory");
      const before = entries[currentIndex - 1];
      if (!before || before.url === "about:blank") return opened.close();
      asked = true;
      await devtools.send("Page.navigateToHistoryEntry", { entryId: before.id });
    },
    /** The window above the client, as soon as it is open. */
    window: async () => {
      await expect.poll(() => foreign !== undefined).toBe(true);
      return foreign as Page;
    },
  };
}
