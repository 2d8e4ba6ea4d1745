import { readFileSync } from "node:fs";
import type { Page } from "playwright-core";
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
type Opening = { url: string; options: { clearCache: boolean; clearSessionCache: boolean } };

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

/**
 * Makes the page an Android phone before the client starts: Capacitor's own bridge, and behind it plug-ins that do
 * what the real ones do. `photo` is what the camera sees.
 */
export async function makeAndroid(page: Page, { player, photo }: { player: string; photo: Buffer }) {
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

  /** The window above the client: a page like any other, with the same cookies. */
  let foreign: Page | undefined;
  const openWindow = async ({ url, options }: Opening) => {
    const context = page.context();
    await foreign?.close();
    for (const { name, domain, path, expires } of await context.cookies())
      if (options.clearCache || (options.clearSessionCache && expires < 0))
        await context.clearCookies({ name, domain, path });
    const opened = await context.newPage();
    foreign = opened;
    let event = "browserPageLoaded";
    const tellOfPage = () => {
      // Of the first page it tells no address.
      void notify("InAppBrowser", event, event === "browserPageLoaded" ? {} : { url: opened.url() });
      event = "browserPageNavigationCompleted";
    };
    let shown = "";
    opened.on("load", tellOfPage);
    opened.on("framenavigated", (frame) => {
      if (frame !== opened.mainFrame()) return;
      const [at = ""] = frame.url().split("#");
      // A jump within the page.
      if (at === shown) tellOfPage();
      shown = at;
    });
    opened.on("close", async () => {
      if (foreign === opened) foreign = undefined;
      for (const _ of [1, 2]) await notify("InAppBrowser", "browserClosed");
    });
    void opened.goto(url).catch(() => {});
  };
  const closeWindow = async () => {
    if (!foreign) throw new Error("There is no browser view to close.");
    await foreign.close();
  };

  const nothing = () => ({});
  const plugins: Record<string, Record<string, (options: Options) => unknown>> = {
    App: { getInfo: () => ({ version: "1.0.0" }), exitApp: nothing },
    Camera: {
      getPhoto: () => ({ format: "jpeg", webPath: new URL("/_capacitor_file_/photo", page.url()).href }),
    },
    CapacitorHttp: { request: (options) => request(options as Request) },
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
  await page.route("**/_capacitor_file_/photo", (route) => route.fulfill({ body: photo }));

  return {
    /** What the client has asked a plug-in for, the last time first. */
    asked: (plugin: string, method: string) =>
      calls.filter(({ pluginId, methodName }) => pluginId === plugin && methodName === method).reverse(),
    /** Lets a plug-in tell of something, as soon as the client listens. */
    tell: async (plugin: string, event: string, data: object = {}) => {
      await expect.poll(() => hearing(plugin, event).length).toBeGreaterThan(0);
      await notify(plugin, event, data);
    },
    /** The window above the client, as soon as it is open. */
    window: async () => {
      await expect.poll(() => foreign !== undefined).toBe(true);
      return foreign as Page;
    },
  };
}
