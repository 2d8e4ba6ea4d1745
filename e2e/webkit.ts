import { spawn } from "node:child_process";
import { once } from "node:events";
import { createServer } from "node:net";
import { onTestFinished, vi } from "vitest";
import { saveScreenshot } from "./browser.ts";

/** Runs in the page. Returns the visible element with this name, unless it is still moving. */
const findByName = async (wantedName: string) => {
  const getName = (element: HTMLElement) =>
    element.ariaLabel ?? ((element as HTMLInputElement).labels?.[0] ?? element).textContent;
  const found = [...document.querySelectorAll<HTMLElement>("button:not([role=tab]), input, [role=option]")]
    .filter((element) => element.checkVisibility() && !element.closest("[inert]"))
    .find((element) => getName(element).trim() === wantedName);
  found?.scrollIntoView({ block: "center" });
  const getPosition = () => JSON.stringify(found?.getBoundingClientRect());
  const before = getPosition();
  await new Promise((resolve) => setTimeout(resolve, 100));
  return getPosition() === before && found;
};

const hasText = (text: string) => document.body.textContent.includes(text);

/** Sends a command of the WebDriver protocol. */
const sendCommand = async (address: string, body?: object) => {
  const response = await fetch(address, body && { method: "POST", body: JSON.stringify(body) });
  const { value } = await response.json();
  if (value?.error) throw new Error(`${value.error}: ${value.message}`);
  return value;
};

/** Timeout in milliseconds, long enough for a slow machine. */
const timeout = 30_000;
const retry = <T>(work: () => Promise<T>) => vi.waitFor(work, { timeout, interval: 200 });

const findFreePort = async () => {
  const server = createServer().listen(0, "127.0.0.1");
  await once(server, "listening");
  const { port } = server.address() as { port: number };
  server.close();
  return port;
};

/**
 * Starts WebKit's driver on a virtual screen with the size of a phone. Both are stopped after the test, which also
 * closes the browser.
 */
async function startDriver() {
  const screen = spawn("Xvfb", ["-displayfd", "1", "-screen", "0", "390x844x24"], {
    stdio: ["ignore", "pipe", "ignore"],
  });
  onTestFinished(() => void screen.kill());
  const [display] = await once(screen.stdout, "data", { signal: AbortSignal.timeout(timeout) });
  const port = await findFreePort();
  const driver = spawn("WebKitWebDriver", ["--host=127.0.0.1", `--port=${port}`], {
    stdio: "ignore",
    env: { ...process.env, DISPLAY: `:${display}`.trim(), LC_ALL: "en_US.UTF-8", LANGUAGE: "en" },
  });
  onTestFinished(() => void driver.kill());
  const address = `http://127.0.0.1:${port}`;
  await retry(() => sendCommand(`${address}/status`));
  return address;
}

/** Opens a page in WebKit, the engine of all browsers on iPhones. */
export async function openWebkit(page: string) {
  const driver = await startDriver();
  const options = { "webkitgtk:browserOptions": { args: ["--automation", "--full-screen"] } };
  const { sessionId } = await sendCommand(`${driver}/session`, { capabilities: { alwaysMatch: options } });
  const session = `${driver}/session/${sessionId}`;
  onTestFinished(async ({ task }) => {
    if (task.result?.state === "fail")
      saveScreenshot(Buffer.from(await sendCommand(`${session}/screenshot`), "base64"), task.name);
  });
  await sendCommand(`${session}/window/rect`, { width: 390, height: 844 });
  // Opens another page first, so that the browser has a page to go back to.
  for (const url of [new URL("/site/demo", page).href, page]) await sendCommand(`${session}/url`, { url });

  /** Runs a function in the page and returns its result. Throws if the result is falsy. */
  const evaluate = async (pageFunction: (text: string) => unknown, text: string) => {
    const script = `return (${pageFunction}).apply(null, arguments)`;
    const result = await sendCommand(`${session}/execute/sync`, { script, args: [text] });
    if (!result) throw new Error(`"${text}" doesn't show`);
    return result;
  };
  const runOnElement = (name: string, action: string, body = {}) =>
    retry(async () => {
      const [id] = Object.values(await evaluate(findByName, name));
      await sendCommand(`${session}/element/${id}/${action}`, body);
    });
  return {
    waitForText: (text: string) => retry(() => evaluate(hasText, text)),
    tap: (name: string) => runOnElement(name, "click"),
    type: (name: string, text: string) => runOnElement(name, "value", { text }),
    /** Switches to the only iframe of the page. */
    enterFrame: () => retry(() => sendCommand(`${session}/frame`, { id: 0 })),
    /** Presses the browser's back button, which skips entries that the page has added to the history without a tap. */
    pressBack: () => sendCommand(`${session}/back`, {}),
    leaveFrame: () => sendCommand(`${session}/frame`, { id: null }),
  };
}
