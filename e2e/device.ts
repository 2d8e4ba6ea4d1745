import { readFileSync } from "node:fs";
import type { Page, Route } from "playwright-core";
import { expect } from "vitest";

type Options = Record<string, unknown>;
type Call = { callbackId: string; pluginId: string; methodName: string; options?: Options };
type FormEntry = { key: string; value: string; type: string; fileName: string; contentType: string };
type Request = {
  url: string;
  method?: string;
  headers?: Record<string, string>;
  data?: unknown;
  disableRedirects?: boolean;
};
type Download = { url: string; path: string };
type OpenOptions = {
  url: string;
  customHeaders?: Record<string, string>;
  options: { clearCache: boolean; clearSessionCache: boolean };
};

const bridge = readFileSync(
  new URL("../node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js", import.meta.url),
  "utf8",
);

/** Parses JSON like Android's HTTP client, which fails if the response is a single number outside the 32-bit range. */
const parseBody = (body: string): unknown => {
  if (/^\s*-?\d+\s*$/.test(body) && Math.abs(Number(body)) >= 2 ** 31)
    throw Object.assign(new Error(`For input string: "${body.trim()}"`), { code: "NumberFormatException" });
  try {
    return JSON.parse(body);
  } catch {
    return body;
  }
};

type DeviceOptions = {
  /** URL of the site that the app connects to. */
  site: string;
  player: string;
  /** The photo that the camera takes. */
  photo: Buffer;
};

/**
 * Simulates an Android phone in the page and opens the client. Uses Capacitor's own bridge, with simulated plug-ins
 * behind it.
 */
export async function openAndroid(page: Page, { site, player, photo }: DeviceOptions) {
  const calls: (Call & { options: Options })[] = [];
  const listeners: Call[] = [];
  const preferences = new Map<unknown, unknown>([
    ["isLoggedIn", "yes"],
    ["loginUserName", player],
  ]);

  const sendRequest = async ({ url, method = "GET", headers = {}, data, disableRedirects }: Request) => {
    const { "content-type": type, ...rest } = headers;
    const fields = (data as FormEntry[])?.map?.(({ key, value, type: kind, fileName, contentType }) => [
      key,
      kind === "string"
        ? value
        : { name: fileName, mimeType: contentType, buffer: Buffer.from(value, "base64") },
    ]);
    const body = fields ? { multipart: Object.fromEntries(fields) } : { data: data as string | undefined };
    // Like the real HTTP client, sends no body without a content type.
    const response = await page.request.fetch(url, {
      method,
      ...(type && body),
      headers: fields || !type ? rest : headers,
      ...(disableRedirects && { maxRedirects: 0 }),
    });
    const text = await response.text();
    const isJson = response.headers()["content-type"]?.includes("json");
    return {
      status: response.status(),
      headers: response.headers(),
      url,
      data: isJson ? parseBody(text) : text,
    };
  };

  const download = async ({ url, path }: Download) => {
    const response = await page.request.get(url);
    if (!response.ok()) throw new Error(`The download failed with HTTP status ${response.status()}.`);
    return { path };
  };

  /** Page that simulates the in-app browser. It shares the client's cookies. */
  let inAppBrowser: Page | undefined;
  /** Whether the next navigation was started by the in-app browser itself. */
  let isLoading = false;
  const openInAppBrowser = async ({ url, customHeaders, options }: OpenOptions) => {
    const context = page.context();
    await inAppBrowser?.close();
    for (const { name, domain, path, expires } of await context.cookies())
      if (options.clearCache || (options.clearSessionCache && expires < 0))
        await context.clearCookies({ name, domain, path });
    const opened = await context.newPage();
    inAppBrowser = opened;
    let event = "browserPageLoaded";
    const notifyPage = (url = opened.url()) => {
      // The event for the first page has no URL.
      void notify("InAppBrowser", event, event === "browserPageLoaded" ? {} : { url });
      event = "browserPageNavigationCompleted";
    };
    let currentUrl = "";
    opened.on("load", () => notifyPage());
    opened.on("framenavigated", (frame) => {
      if (frame !== opened.mainFrame()) return;
      const [urlWithoutHash = ""] = frame.url().split("#");
      // Only the hash of the URL has changed, so there is no "load" event.
      if (urlWithoutHash === currentUrl) notifyPage();
      currentUrl = urlWithoutHash;
    });
    opened.on("close", async () => {
      if (inAppBrowser === opened) inAppBrowser = undefined;
      await notify("App", "resume");
    });
    const load = (address: string) => {
      isLoading = true;
      void opened.goto(address).catch(() => {});
    };
    // Simulates how the real in-app browser handles navigations. If a page navigates to a URL, the in-app browser
    // aborts the navigation and loads the URL itself. The previous page therefore stays in the history. A submitted
    // form isn't aborted, but a redirect after the form is. The target of a redirect is reported like a page that has
    // finished loading.
    const handleNavigation = async (route: Route) => {
      const request = route.request();
      if (!request.isNavigationRequest() || request.frame() !== opened.mainFrame()) return route.fallback();
      const isForm = request.method() === "POST";
      if (!isLoading && !isForm) {
        load(request.url());
        return route.abort("aborted");
      }
      isLoading = false;
      const headers = {
        ...request.headers(),
        ...(request.url() === url.replace(/#.*/, "") && customHeaders),
      };
      const response = await route.fetch({ headers, maxRedirects: 0 });
      const { location } = response.headers();
      if (!location) return route.fulfill({ response });
      const next = new URL(location, request.url()).href;
      notifyPage(next);
      load(next);
      return route.abort("aborted");
    };
    // Requests of a page that has been replaced or closed can't get a response.
    await opened.route("**/*", (route) => handleNavigation(route).catch(() => {}));
    load(url);
  };
  const closeInAppBrowser = async () => {
    if (!inAppBrowser) throw new Error("There is no browser view to close.");
    await inAppBrowser.close();
  };

  const doNothing = () => ({});
  const plugins: Record<string, Record<string, (options: Options) => unknown>> = {
    App: { getInfo: () => ({ version: "1.0.0" }), exitApp: doNothing },
    AppLauncher: { openUrl: () => ({ completed: true }) },
    Camera: {
      getPhoto: () => ({ format: "jpeg", webPath: new URL("/_capacitor_file_/photo", page.url()).href }),
    },
    CapacitorHttp: { request: (options) => sendRequest(options as Request) },
    FileOpener: { open: doNothing },
    FileTransfer: { downloadFile: (options) => download(options as Download) },
    Filesystem: { getUri: ({ path }) => ({ uri: `file:///cache/${path}` }) },
    InAppBrowser: {
      openInWebView: (options) => openInAppBrowser(options as OpenOptions),
      close: closeInAppBrowser,
    },
    Network: {},
    Preferences: {
      keys: () => ({ keys: [...preferences.keys()] }),
      get: ({ key }) => ({ value: preferences.get(key) ?? null }),
      set: ({ key, value }) => void preferences.set(key, value),
      remove: ({ key }) => void preferences.delete(key),
    },
    ScreenOrientation: { lock: doNothing, unlock: doNothing },
    StatusBar: { hide: doNothing, show: doNothing, setBackgroundColor: doNothing, setStyle: doNothing },
  };

  const respond = (call: Call, result: object, save = false) =>
    page.evaluate(
      (data) =>
        (globalThis as unknown as { androidBridge: MessagePort }).androidBridge.onmessage?.({
          data,
        } as MessageEvent),
      JSON.stringify({ ...call, ...result, save }),
    );

  const findListeners = (plugin: string, event: string) =>
    listeners.filter(({ pluginId, options }) => pluginId === plugin && options?.eventName === event);
  const notify = async (plugin: string, event: string, data: object = {}) => {
    // Events at the end of a test fail because the page is closed.
    for (const call of findListeners(plugin, event))
      await respond(call, { success: true, data }, true).catch(() => page.isClosed());
  };

  await page.exposeFunction("toDevice", async (message: string) => {
    const call = { options: {}, ...(JSON.parse(message) as Call) };
    const { pluginId, methodName, options } = call;
    calls.push(call);
    if (methodName === "addListener") return void listeners.push(call);
    if (methodName === "removeListener") {
      const index = listeners.findIndex(({ callbackId }) => callbackId === options.callbackId);
      return void listeners.splice(index, index < 0 ? 0 : 1);
    }
    try {
      await respond(call, { success: true, data: (await plugins[pluginId]?.[methodName]?.(options)) ?? {} });
    } catch (error) {
      const { message, code } = error as { message: string; code?: string };
      await respond(call, { success: false, error: { message, code } });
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
  // The app's own files. As on a phone, they belong to a different site than the back office.
  const app = site.replace("127.0.0.1", "app.localhost");
  await page.route(`${app}assets/*.js`, async (route) => {
    const response = await route.fetch({ url: route.request().url().replace(app, site) });
    const body = (await response.text()).replaceAll("/site/config/", `${site}site/config/`);
    await route.fulfill({ response, body });
  });
  await page.route("**/_capacitor_file_/photo", (route) => route.fulfill({ body: photo }));
  await page.goto(app);

  return {
    /** Calls of a plug-in's method by the client, latest first. */
    getCalls: (plugin: string, method: string) =>
      calls.filter(({ pluginId, methodName }) => pluginId === plugin && methodName === method).reverse(),
    /** Sends an event of a plug-in, as soon as the client listens to it. */
    sendEvent: async (plugin: string, event: string, data: object = {}) => {
      await expect.poll(() => findListeners(plugin, event).length).toBeGreaterThan(0);
      await notify(plugin, event, data);
    },
    /** Presses the phone's back key in the in-app browser: goes back in its history, or closes it on the first page. */
    goBack: async () => {
      const opened = inAppBrowser as Page;
      const devtools = await opened.context().newCDPSession(opened);
      const { currentIndex, entries } = await devtools.send("Page.getNavigationHistory");
      const before = entries[currentIndex - 1];
      if (!before || before.url === "about:blank") return opened.close();
      isLoading = true;
      await devtools.send("Page.navigateToHistoryEntry", { entryId: before.id });
    },
    waitForInAppBrowser: async () => {
      await expect.poll(() => inAppBrowser !== undefined).toBe(true);
      return inAppBrowser as Page;
    },
  };
}
