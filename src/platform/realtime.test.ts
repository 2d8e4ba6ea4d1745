import { expect, test, vi } from "vitest";
import { listenTo } from "./realtime";

const calls: string[] = [];

vi.mock("pusher-js", () => ({
  default: class {
    connection = {
      bind: (_: string, listener: () => void) => {
        this.connected = listener;
      },
    };
    connected = () => {};
    subscribe = () => ({ bind: () => {}, bind_global: () => {} });
    disconnect = () => void calls.push("disconnect");
    connect = () => {
      calls.push("connect");
      this.connected();
    };
    constructor() {
      setTimeout(() => this.connected());
    }
  },
}));

test("whoever comes back after a while has a fresh line, and hears what he has missed", async () => {
  vi.useFakeTimers();
  const onReturn = vi.fn();
  const stop = listenTo({
    key: "k",
    channels: ["a"],
    authorise: async () => {},
    onEvent: () => {},
    onReturn,
  });
  const hidden = vi.spyOn(document, "hidden", "get");
  const leaveFor = async (seconds: number) => {
    for (const away of [true, false]) {
      hidden.mockReturnValue(away);
      document.dispatchEvent(new Event("visibilitychange"));
      if (away) await vi.advanceTimersByTimeAsync(seconds * 1000);
    }
  };
  await leaveFor(30);
  expect(calls).toEqual([]);
  await leaveFor(90);
  expect(calls).toEqual(["disconnect", "connect"]);
  expect(onReturn).toHaveBeenCalledTimes(1);
  stop();
  await leaveFor(90);
  expect(calls).toEqual(["disconnect", "connect", "disconnect"]);
  vi.useRealTimers();
});
