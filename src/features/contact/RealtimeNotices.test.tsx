import { act, render, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { readCommonViewData } from "~/core/records/commonViewData";
import { clearPlayer, startSession, useLoginState } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { type Listener, listenTo } from "~/platform/realtime";
import { noticeTime } from "./notices";
import { RealtimeNotices } from "./RealtimeNotices";

vi.mock("~/platform/realtime", () => ({ listenTo: vi.fn() }));

/** Whoever listens just now. */
let lines: Listener[];
beforeEach(() => {
  vi.useFakeTimers();
  lines = [];
  vi.mocked(listenTo).mockImplementation((line) => {
    lines.push(line);
    return () => {
      lines = lines.filter((other) => other !== line);
    };
  });
});
afterEach(() => vi.useRealTimers());

/** As the frame does: notices are there while somebody is in. */
function Frame() {
  return useLoginState((s) => s.loggedIn) && <RealtimeNotices />;
}

const logIn = (player?: string) =>
  act(() => {
    const common = readCommonViewData({
      agent_ob_id: "site",
      player_object_id: player,
      website_settings: { pusher_key: "key", pusher_cluster: "ap1" },
    });
    useSiteState.setState({ common });
    startSession();
  });

const publish = (data: unknown) => act(() => lines[0]?.onEvent(data, "notificationAll-site"));
const shown = () => screen.queryByRole("status")?.textContent;
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTime(milliseconds));
const cover = (hidden: boolean) =>
  act(() => {
    vi.spyOn(document, "hidden", "get").mockReturnValue(hidden);
    document.dispatchEvent(new Event("visibilitychange"));
  });

test("notices show one after the other, and wait while nobody looks", () => {
  render(<Frame />);
  logIn("one");
  publish({ message: "first", notification_status: 1 });
  publish(JSON.stringify({ message: "second", notification_status: 3 }));
  for (const broken of ["{", "7", null, { notification_status: 1 }]) publish(broken);
  publish({ message: "third", notification_status: "2" });
  expect(shown()).toBe("Successfirst");
  pass(noticeTime - 100);
  expect(shown()).toBe("Successfirst");
  pass(100);
  expect(shown()).toBe("second");
  cover(true);
  pass(60_000);
  expect(shown()).toBe("second");
  cover(false);
  pass(noticeTime);
  expect(shown()).toBe("Rejectedthird");
  pass(noticeTime);
  expect(shown()).toBe("");
});

test("the next player hears only his own channel, and nothing that was left", () => {
  render(<Frame />);
  logIn("one");
  publish({ message: "first" });
  publish({ message: "second" });
  act(clearPlayer);
  expect(lines).toEqual([]);
  logIn("two");
  expect(shown()).toBe("");
  expect(lines.map(({ channels }) => channels)).toEqual([
    ["notificationAll-site", "private-notification-two"],
  ]);
});

test("without a player's id nobody listens", () => {
  render(<Frame />);
  logIn();
  expect(lines).toEqual([]);
});
