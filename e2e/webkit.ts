import { spawn } from "node:child_process";
import { once } from "node:events";
import { createServer } from "node:net";
import { onTestFinished, vi } from "vitest";
import { keepPicture } from "./browser.ts";

/** Runs in the page: what shows under this name, once it has come to rest. */
const findByName = async (wanted: string) => {
  const nameOf = (element: HTMLElement) =>
    element.ariaLabel ?? ((element as HTMLInputElement).labels?.[0] ?? element).textContent;
  const found = [...document.querySelectorAll<HTMLElement>("button:not([role=tab]), input, [role=option]")]
    .filter((element) => element.checkVisibility() && !element.closest("[inert]"))
    .find((element) => nameOf(element).trim() === wanted);
  found?.scrollIntoView({ block: "center" });
  const place = () => JSON.stringify(found?.getBoundingClientRect());
  const before = place();
  await new Promise((resolve) => setTimeout(resolve, 100));
  return place() === before && found;
};

const shows = (text: string) => document.body.textContent.includes(text);

/** One command of the WebDriver protocol. */
const ask = async (address: string, body?: object) => {
  const reply = await fetch(address, body && { method: "POST", body: JSON.stringify(body) });
  const { value } = await reply.json();
  if (value?.error) throw new Error(`${value.error}: ${value.message}`);
  return value;
};

/** A busy machine takes its time. */
const patience = 30_000;
const soon = <T>(work: () => Promise<T>) => vi.waitFor(work, { timeout: patience, interval: 200 });

const freePort = async () => {
  const server = createServer().listen(0, "127.0.0.1");
  await once(server, "listening");
  const { port } = server.address() as { port: number };
  server.close();
  return port;
};

/** WebKit's driver on a screen of a phone's size. Both end with the journey, and with the screen all that it shows. */
async function startDriver() {
  const screen = spawn("Xvfb", ["-displayfd", "1", "-screen", "0", "390x844x24"], {
    stdio: ["ignore", "pipe", "ignore"],
  });
  onTestFinished(() => void screen.kill());
  const [display] = await once(screen.stdout, "data", { signal: AbortSignal.timeout(patience) });
  const port = await freePort();
  const driver = spawn("WebKitWebDriver", ["--host=127.0.0.1", `--port=${port}`], {
    stdio: "ignore",
    env: { ...process.env, DISPLAY: `:${display}`.trim(), LC_ALL: "en_US.UTF-8", LANGUAGE: "en" },
  });
  onTestFinished(() => void driver.kill());
  const address = `http://127.0.0.1:${port}`;
  await soon(() => ask(`${address}/status`));
  return address;
}

/** A page in WebKit, which every browser on an iPhone is made of. */
export async function openWebkit(page: string) {
  const driver = await startDriver();
  // All of the screen, without a toolbar.
  const options = { "webkitgtk:browserOptions": { args: ["--automation", "--full-screen"] } };
  const { sessionId } = await ask(`${driver}/session`, { capabilities: { alwaysMatch: options } });
  const session = `${driver}/session/${sessionId}`;
  onTestFinished(async ({ task }) => {
    if (task.result?.state === "fail")
      keepPicture(Buffer.from(await ask(`${session}/screenshot`), "base64"), task.name);
  });
  await ask(`${session}/window/rect`, { width: 390, height: 844 });
  // The player has come from another page.
  for (const url of [new URL("/site/demo", page).href, page]) await ask(`${session}/url`, { url });

  /** What a function answers in the page; fails as long as that is nothing. */
  const get = async (work: (text: string) => unknown, text: string) => {
    const script = `return (${work}).apply(null, arguments)`;
    const answer = await ask(`${session}/execute/sync`, { script, args: [text] });
    if (!answer) throw new Error(`"${text}" doesn't show`);
    return answer;
  };
  const act = (name: string, action: string, body = {}) =>
    soon(async () => {
      const [id] = Object.values(await get(findByName, name));
      await ask(`${session}/element/${id}/${action}`, body);
    });
  return {
    see: (text: string) => soon(() => get(shows, text)),
    tap: (name: string) => act(name, "click"),
    type: (name: string, text: string) => act(name, "value", { text }),
    /** Goes on in the page's only frame. */
    enterFrame: () => soon(() => ask(`${session}/frame`, { id: 0 })),
    /** Presses the browser's own button, which passes over what a page has put into its history by itself. */
    back: () => ask(`${session}/back`, {}),
    leaveFrame: () => ask(`${session}/frame`, { id: null }),
  };
}
