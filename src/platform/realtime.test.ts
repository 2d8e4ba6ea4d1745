/*
 * Runs `subscribeToChannels` with the real browser library on top of a fake socket, to check when
 * connections are opened, replaced or left alone. Each `FakeWebSocket` adds itself to `sockets`,
 * so the length of that list counts connection attempts, while `countOpenSockets` tells how many
 * are still open. Timers are faked, so a socket only opens once a test advances the clock. That is
 * why `connect` and `hideFor` end with a wait of 0.1 s.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { subscribeToChannels } from "./realtime";

// Use the browser version, because the Node version brings its own WebSocket.
vi.mock("pusher-js", () => vi.importActual("../../node_modules/pusher-js/dist/web/pusher.js"));

let sockets: FakeWebSocket[] = [];
/** If set, the server closes each new connection with this code. */
let closeCode: number | undefined;
const countOpenSockets = () => sockets.filter(({ readyState }) => readyState === 1).length;

/** Lets the test act as the server of a connection. */
class FakeWebSocket {
  readyState = 0;
  onopen?: () => void;
  onmessage?: (event: { data: string }) => void;
  onclose?: (event: { code: number; reason: string; wasClean: boolean }) => void;
  constructor(readonly url: string) {
    sockets.push(this);
    setTimeout(() => {
      // The client may have closed the socket before it could open.
      if (this.readyState !== 0) return;
      this.readyState = 1;
      this.onopen?.();
      // Closes before the handshake message below, so the client never reaches the state
      // "connected".
      if (closeCode) return this.close(closeCode);
      this.receive("pusher:connection_established", { socket_id: "1.1", activity_timeout: 120 });
    });
  }
  receive(event: string, data: unknown, channel?: string) {
    // The protocol carries `data` as a JSON string inside the JSON message, so it is encoded
    // twice.
    this.onmessage?.({ data: JSON.stringify({ event, channel, data: JSON.stringify(data) }) });
  }
  send(message: string) {
    // Without an answer to its pings, the library would give up the connection during the long
    // waits.
    if (message.includes("pusher:ping")) this.receive("pusher:pong", {});
  }
  close(code = 1000) {
    if (this.readyState === 3) return;
    this.readyState = 3;
    this.onclose?.({ code, reason: "", wasClean: true });
  }
}

beforeEach(() => {
  // This also fakes `Date.now()`, with which the client measures its time in the background.
  vi.useFakeTimers();
  vi.stubGlobal("WebSocket", FakeWebSocket);
  sockets = [];
  // The library stores in local storage which transport worked last.
  localStorage.clear();
  closeCode = undefined;
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  // The client only checks whether this property exists, so a leftover would give later tests the
  // short lifetime of an iPhone.
  Reflect.deleteProperty(navigator, "standalone");
});

const advanceSeconds = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

const connect = async (server = "https://notices.example") => {
  const onReconnect = vi.fn();
  const onEvent = vi.fn();
  const stop = subscribeToChannels({
    server,
    key: "k",
    channels: ["a"],
    // Not called here, because the library only asks for authorisation for private and presence
    // channels.
    authorise: async () => {},
    onEvent,
    onReconnect,
  });
  await advanceSeconds(0.1);
  return { stop, onEvent, onReconnect };
};

const hidden = vi.spyOn(document, "hidden", "get");
const setHidden = (isHidden: boolean) => {
  // Has to change before the event, because the listener reads `document.hidden`.
  hidden.mockReturnValue(isHidden);
  document.dispatchEvent(new Event("visibilitychange"));
};
const hideFor = async (seconds: number) => {
  setHidden(true);
  await advanceSeconds(seconds);
  setHidden(false);
  await advanceSeconds(0.1);
};

test.each([
  ["an Android phone", 30, 90],
  ["an iPhone", 3, 8],
])(
  "%s keeps the connection after %i s in the background, and opens a new one after %i s",
  async (phone, short, long) => {
    // Must be set before `connect`, which fixes the lifetime: 5 s with this property, otherwise 60
    // s. So 3 s and 30 s are within the limit, 8 s and 90 s beyond it.
    if (phone === "an iPhone") Object.assign(navigator, { standalone: false });
    const { stop, onReconnect } = await connect();
    await hideFor(short);
    expect(sockets).toHaveLength(1);
    await hideFor(long);
    expect(sockets).toHaveLength(2);
    expect(countOpenSockets()).toBe(1);
    expect(onReconnect).toHaveBeenCalledTimes(1);
    // Simulates that the page is restored from the back/forward cache.
    dispatchEvent(Object.assign(new Event("pageshow"), { persisted: true }));
    await advanceSeconds(0.1);
    expect(onReconnect).toHaveBeenCalledTimes(2);
    stop();
    await hideFor(long);
    expect(countOpenSockets()).toBe(0);
  },
);

test.each([
  ["a lost connection (code 1006)", 1006],
  ["a request to reconnect in a second (code 4100)", 4100],
  ["a request to reconnect immediately (code 4200)", 4200],
])(
  "after %s, the client reconnects after a random delay, or immediately when it becomes visible or online again",
  async (_, code) => {
    // Makes each delay 0.7 * 60 s = 42 s. No socket may be open during the first 40 s, and one
    // must be after 43 s.
    const chance = vi.spyOn(Math, "random").mockReturnValue(0.7);
    const { stop } = await connect();
    const restart = () => sockets.at(-1)?.close(code);
    restart();
    for (let second = 0; second < 40; second++) {
      await advanceSeconds(1);
      expect(countOpenSockets()).toBe(0);
    }
    await advanceSeconds(3);
    expect(countOpenSockets()).toBe(1);

    restart();
    // Lets the client start its 42 s timer. The connection that is open 0.1 s later can then only
    // be due to the event.
    await advanceSeconds(0.01);
    dispatchEvent(new Event("online"));
    await advanceSeconds(0.1);
    expect(countOpenSockets()).toBe(1);

    setHidden(true);
    // Well below the lifetime of 60 s, so it is the lost connection that causes the reconnection,
    // not the time in the background.
    await advanceSeconds(5);
    restart();
    await advanceSeconds(0.01);
    setHidden(false);
    await advanceSeconds(0.1);
    expect(countOpenSockets()).toBe(1);
    // Longer than the maximum delay of 60 s, so a retry timer that was left running would have
    // fired by now.
    await advanceSeconds(70);
    expect(countOpenSockets()).toBe(1);

    restart();
    await advanceSeconds(0.01);
    stop();
    await advanceSeconds(70);
    expect(countOpenSockets()).toBe(0);
    chance.mockRestore();
  },
);

test.each([
  ["is restarting", 4200, "14 to 27 times", 14],
  ["is full", 4100, "14 to 27 times", 14],
  ["doesn't know the site", 4001, "only once", 1],
])("if the server %s (code %i), the client connects %s in ten minutes", async (_, code, _times, turns) => {
  const chance = vi.spyOn(Math, "random").mockReturnValue(0.7);
  closeCode = code;
  const { stop } = await connect();
  // With 42 s between attempts, 570 s have room for 13 retries (13 * 42 = 546). Together with the
  // first attempt, that makes 14. Code 4001 allows no retry, so exactly one socket is expected.
  await advanceSeconds(570);
  expect(sockets.length).toBeGreaterThanOrEqual(turns);
  // The library may connect twice per attempt.
  expect(sockets.length).toBeLessThan(turns * 2);
  stop();
  chance.mockRestore();
});

test("events that other clients have sent are ignored", async () => {
  const { stop, onEvent } = await connect();
  for (const event of ["client-notice", "pusher:subscription_succeeded", "player-notification"])
    sockets[0]?.receive(event, event, "a");
  expect(onEvent.mock.calls).toEqual([["player-notification", "a"]]);
  stop();
});

test.each([
  ["https://notices.example/line/", "wss://notices.example:443/line/app/k?"],
  ["wss://notices.example/line", "wss://notices.example:443/line/app/k?"],
  ["ws://notices.example:6001/line", "ws://notices.example:6001/line/app/k?"],
])("for the server %j, the client connects to %j", async (server, url) => {
  const { stop } = await connect(server);
  // The library appends query parameters after the `?`, which aren't compared.
  expect(sockets[0]?.url).toContain(url);
  stop();
});
