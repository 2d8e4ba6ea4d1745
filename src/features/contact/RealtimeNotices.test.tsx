/*
 * Tests the notices with a fake realtime connection and a fake clock. The mock records each open
 * subscription in `connections`, and `publish` calls the handler of the first one as if the server
 * had sent an event. Session and site state are the real stores, so logging in and out mounts and
 * unmounts the component as in use.
 */
import { act, render, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { readCommonViewData } from "~/core/records/commonViewData";
import { clearPlayer, startSession, useLoginState } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { type ChannelOptions, subscribeToChannels } from "~/platform/realtime";
import { noticeDuration } from "./notices";
import { RealtimeNotices } from "./RealtimeNotices";

vi.mock("~/platform/realtime", () => ({ subscribeToChannels: vi.fn() }));

/** Open subscriptions. */
let connections: ChannelOptions[];
beforeEach(() => {
  vi.useFakeTimers();
  connections = [];
  vi.mocked(subscribeToChannels).mockImplementation((connection) => {
    connections.push(connection);
    // Unsubscribing removes the entry, so a subscription that isn't cleaned up stays visible to
    // the tests.
    return () => {
      connections = connections.filter((other) => other !== connection);
    };
  });
});
afterEach(() => vi.useRealTimers());

/** Like the real app shell, shows notices only while a player is logged in. */
function AppShell() {
  return useLoginState((s) => s.loggedIn) && <RealtimeNotices />;
}

const logIn = (player?: string) =>
  act(() => {
    const common = readCommonViewData({
      agent_ob_id: "site",
      player_object_id: player,
      website_settings: { pusher_key: "key", pusher_cluster: "ap1" },
    });
    // Set before the session starts, so that the player's ID is known when the notices mount.
    useSiteState.setState({ common });
    startSession();
  });

/**
 * Uses the channel for all players, whose notices don't refetch balances or inbox. Without a
 * subscription nothing happens.
 */
const publish = (data: unknown) => act(() => connections[0]?.onEvent(data, "notificationAll-site"));
const readShownNotice = () => screen.queryByRole("status")?.textContent;
const advanceTime = (milliseconds: number) => act(() => vi.advanceTimersByTime(milliseconds));
const setHidden = (hidden: boolean) =>
  act(() => {
    vi.spyOn(document, "hidden", "get").mockReturnValue(hidden);
    // The component reads `document.hidden` again when this event fires, so changing the value
    // alone wouldn't be enough.
    document.dispatchEvent(new Event("visibilitychange"));
  });

test("notifications are shown one after the other, and the current one stays while the client is hidden", () => {
  render(<AppShell />);
  logIn("one");
  publish({ message: "first", notification_status: 1 });
  publish(JSON.stringify({ message: "second", notification_status: 3 }));
  // Broken JSON, a bare number, null and a notice without a message must not take a place in the
  // queue.
  for (const broken of ["{", "7", null, { notification_status: 1 }]) publish(broken);
  publish({ message: "third", notification_status: "2" });
  // The title and the message are adjacent elements, so their texts join without a space. Status 3
  // has no title, which is why the second notice reads just "second".
  expect(readShownNotice()).toBe("Successfirst");
  advanceTime(noticeDuration - 100);
  expect(readShownNotice()).toBe("Successfirst");
  advanceTime(100);
  expect(readShownNotice()).toBe("second");
  setHidden(true);
  advanceTime(60_000);
  expect(readShownNotice()).toBe("second");
  setHidden(false);
  // Hiding cancelled the timer, so the notice gets its full duration again from here.
  advanceTime(noticeDuration);
  expect(readShownNotice()).toBe("Rejectedthird");
  advanceTime(noticeDuration);
  expect(readShownNotice()).toBe("");
});

test("after a change of player, only the new player's notification channel is open, and old notifications are gone", () => {
  render(<AppShell />);
  logIn("one");
  publish({ message: "first" });
  // Waits behind the first notice, so the test covers the queue as well as the shown notice.
  publish({ message: "second" });
  act(clearPlayer);
  expect(connections).toEqual([]);
  logIn("two");
  expect(readShownNotice()).toBe("");
  expect(connections.map(({ channels }) => channels)).toEqual([
    ["notificationAll-site", "private-notification-two"],
  ]);
});

test("without the player's ID, no notification channel is opened", () => {
  render(<AppShell />);
  // Key and cluster are set here, so the missing ID is the only reason not to subscribe.
  logIn();
  expect(connections).toEqual([]);
});
