import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { listenTo } from "./realtime";

// Node would take one that has lines of its own.
vi.mock("pusher-js", () => vi.importActual("../../node_modules/pusher-js/dist/web/pusher.js"));

let lines: Line[] = [];
/** With this code the server ends each new line. */
let closing: number | undefined;
const standing = () => lines.filter(({ readyState }) => readyState === 1).length;

/** The server's end of a line. */
class Line {
  readyState = 0;
  onopen?: () => void;
  onmessage?: (event: { data: string }) => void;
  onclose?: (event: { code: number; reason: string; wasClean: boolean }) => void;
  constructor(readonly address: string) {
    lines.push(this);
    setTimeout(() => {
      if (this.readyState !== 0) return;
      this.readyState = 1;
      this.onopen?.();
      if (closing) return this.close(closing);
      this.tell("pusher:connection_established", { socket_id: "1.1", activity_timeout: 120 });
    });
  }
  tell(event: string, data: unknown, channel?: string) {
    this.onmessage?.({ data: JSON.stringify({ event, channel, data: JSON.stringify(data) }) });
  }
  send(message: string) {
    if (message.includes("pusher:ping")) this.tell("pusher:pong", {});
  }
  close(code = 1000) {
    if (this.readyState === 3) return;
    this.readyState = 3;
    this.onclose?.({ code, reason: "", wasClean: true });
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal("WebSocket", Line);
  lines = [];
  // The library remembers there how it got through.
  localStorage.clear();
  closing = undefined;
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  Reflect.deleteProperty(navigator, "standalone");
});

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

const listen = async (server = "https://notices.example") => {
  const onReconnect = vi.fn();
  const onEvent = vi.fn();
  const stop = listenTo({
    server,
    key: "k",
    channels: ["a"],
    authorise: async () => {},
    onEvent,
    onReconnect,
  });
  await pass(0.1);
  return { stop, onEvent, onReconnect };
};

const hidden = vi.spyOn(document, "hidden", "get");
const look = (away: boolean) => {
  hidden.mockReturnValue(away);
  document.dispatchEvent(new Event("visibilitychange"));
};
const leaveFor = async (seconds: number) => {
  look(true);
  await pass(seconds);
  look(false);
  await pass(0.1);
};

test.each([
  ["a phone", 30, 90],
  ["an iPhone", 3, 8],
])(
  "who leaves %s for %i s keeps his line; after %i s he has a fresh one, and hears what he has missed",
  async (phone, short, long) => {
    if (phone === "an iPhone") Object.assign(navigator, { standalone: false });
    const { stop, onReconnect } = await listen();
    await leaveFor(short);
    expect(lines).toHaveLength(1);
    await leaveFor(long);
    expect(lines).toHaveLength(2);
    expect(standing()).toBe(1);
    expect(onReconnect).toHaveBeenCalledTimes(1);
    // The browser had put the page away as it was.
    dispatchEvent(Object.assign(new Event("pageshow"), { persisted: true }));
    await pass(0.1);
    expect(onReconnect).toHaveBeenCalledTimes(2);
    stop();
    await leaveFor(long);
    expect(standing()).toBe(0);
  },
);

test.each([
  ["breaks", 1006],
  ["asks all to wait for a second", 4100],
  ["asks all to come back at once", 4200],
])(
  "when the server %s, each comes back at a moment of his own, but at once when he returns",
  async (_, code) => {
    const chance = vi.spyOn(Math, "random").mockReturnValue(0.7);
    const { stop } = await listen();
    const restart = () => lines.at(-1)?.close(code);
    restart();
    for (let second = 0; second < 40; second++) {
      await pass(1);
      expect(standing()).toBe(0);
    }
    await pass(3);
    expect(standing()).toBe(1);

    restart();
    await pass(0.01);
    dispatchEvent(new Event("online"));
    await pass(0.1);
    expect(standing()).toBe(1);

    look(true);
    await pass(5);
    restart();
    await pass(0.01);
    look(false);
    await pass(0.1);
    expect(standing()).toBe(1);
    await pass(70);
    expect(standing()).toBe(1);

    restart();
    await pass(0.01);
    stop();
    await pass(70);
    expect(standing()).toBe(0);
    chance.mockRestore();
  },
);

test.each([
  ["is about to close", 4200, 14],
  ["is full", 4100, 14],
  ["doesn't know the site", 4001, 1],
])("a server that %s is called now and then, or never again", async (_, code, turns) => {
  const chance = vi.spyOn(Math, "random").mockReturnValue(0.7);
  closing = code;
  const { stop } = await listen();
  await pass(570);
  expect(lines.length).toBeGreaterThanOrEqual(turns);
  // The library may try a turn twice.
  expect(lines.length).toBeLessThan(turns * 2);
  stop();
  chance.mockRestore();
});

test("only the server is believed, not what listeners tell each other", async () => {
  const { stop, onEvent } = await listen();
  for (const event of ["client-notice", "pusher:subscription_succeeded", "player-notification"])
    lines[0]?.tell(event, event, "a");
  expect(onEvent.mock.calls).toEqual([["player-notification", "a"]]);
  stop();
});

test.each([
  ["https://notices.example/line/", "wss://notices.example:443/line/app/k?"],
  ["wss://notices.example/line", "wss://notices.example:443/line/app/k?"],
  ["ws://notices.example:6001/line", "ws://notices.example:6001/line/app/k?"],
])("the server at %s is called at %s", async (server, address) => {
  const { stop } = await listen(server);
  expect(lines[0]?.address).toContain(address);
  stop();
});
