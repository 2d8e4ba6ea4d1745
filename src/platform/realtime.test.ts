import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { listenTo } from "./realtime";

type Heard = (event: string, data: unknown) => void;

const service = vi.hoisted(() => ({
  calls: [] as string[],
  options: {} as Record<string, unknown>,
  tell: (_: string) => {},
  publish: (() => {}) as Heard,
  /** The line breaks: the library says so, and then sets its own clock. */
  lose: () => {},
}));

vi.mock("pusher-js", () => ({
  default: class {
    listeners: Record<string, () => void> = {};
    retry?: ReturnType<typeof setTimeout>;
    connection = {
      bind: (event: string, listener: () => void) => {
        this.listeners[event] = listener;
      },
    };
    subscribe = () => ({
      bind: () => {},
      bind_global: (heard: Heard) => {
        service.publish = heard;
      },
    });
    disconnect = () => {
      clearTimeout(this.retry);
      service.calls.push("disconnect");
    };
    connect = () => {
      service.calls.push("connect");
      this.listeners.connected?.();
    };
    constructor(_: string, options: Record<string, unknown>) {
      service.options = options;
      service.lose = () => {
        this.listeners.connecting_in?.();
        this.retry = setTimeout(this.connect, 1000);
      };
      setTimeout(() => this.listeners.connected?.());
    }
  },
}));

beforeEach(() => {
  vi.useFakeTimers();
  service.calls = [];
});
afterEach(() => {
  vi.useRealTimers();
  Reflect.deleteProperty(navigator, "standalone");
});

const listen = (server?: string) => {
  const onReturn = vi.fn();
  const onEvent = vi.fn();
  const stop = listenTo({ server, key: "k", channels: ["a"], authorise: async () => {}, onEvent, onReturn });
  return { stop, onEvent, onReturn };
};

const hidden = vi.spyOn(document, "hidden", "get");
const look = (away: boolean) => {
  hidden.mockReturnValue(away);
  document.dispatchEvent(new Event("visibilitychange"));
};
const leaveFor = async (seconds: number) => {
  look(true);
  await vi.advanceTimersByTimeAsync(seconds * 1000);
  look(false);
};

test.each([
  ["a phone", 30, 90],
  ["an iPhone", 3, 8],
])(
  "who leaves %s for %i s keeps his line; after %i s he has a fresh one, and hears what he has missed",
  async (phone, short, long) => {
    if (phone === "an iPhone") Object.assign(navigator, { standalone: false });
    const { stop, onReturn } = listen();
    await leaveFor(short);
    expect(service.calls).toEqual([]);
    await leaveFor(long);
    expect(service.calls).toEqual(["disconnect", "connect"]);
    expect(onReturn).toHaveBeenCalledTimes(1);
    // The browser had put the page away as it was.
    dispatchEvent(Object.assign(new Event("pageshow"), { persisted: true }));
    expect(onReturn).toHaveBeenCalledTimes(2);
    stop();
    await leaveFor(long);
    expect(service.calls.slice(4)).toEqual(["disconnect"]);
  },
);

test("after a restart of the server each comes back at a moment of his own, but at once when he returns", async () => {
  const chance = vi.spyOn(Math, "random").mockReturnValue(0.7);
  const { stop } = listen();
  await vi.advanceTimersByTimeAsync(1);
  service.lose();
  await vi.advanceTimersByTimeAsync(6900);
  expect(service.calls).toEqual(["disconnect"]);
  await vi.advanceTimersByTimeAsync(200);
  expect(service.calls).toEqual(["disconnect", "connect"]);

  look(true);
  await vi.advanceTimersByTimeAsync(70_000);
  service.lose();
  await vi.advanceTimersByTimeAsync(10);
  service.calls = [];
  look(false);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(service.calls).toEqual(["disconnect", "connect"]);

  service.lose();
  await vi.advanceTimersByTimeAsync(10);
  stop();
  service.calls = [];
  await vi.advanceTimersByTimeAsync(20_000);
  expect(service.calls).toEqual([]);
  chance.mockRestore();
});

test("only the server is believed, not what listeners tell each other", () => {
  const { onEvent } = listen();
  for (const event of ["client-notice", "pusher:subscription_succeeded", "player-notification"])
    service.publish(event, event);
  expect(onEvent.mock.calls).toEqual([["player-notification", "a"]]);
});

test.each([
  ["https://notices.example/line/", 443, true],
  ["wss://notices.example/line", 443, true],
  ["ws://notices.example:6001/line", 6001, false],
])("the server at %s is called at port %i", (address, port, forceTLS) => {
  listen(address);
  expect(service.options).toMatchObject({ wsHost: "notices.example", wsPort: port, wssPort: port, forceTLS });
});
