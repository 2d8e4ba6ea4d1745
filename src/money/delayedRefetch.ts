import { useEffect, useEffectEvent } from "react";
import { createPlayerStore } from "~/core/session";

/** Delays in milliseconds. A new payment can take this long to appear in the back office's lists. */
const delays = [15_000, 60_000];

/**
 * Start of the delays. If `document.referrer` is set, a payment page may have just redirected the player here, so the
 * delays start immediately.
 */
const useRefetchStart = createPlayerStore({ startedAt: document.referrer ? Date.now() : undefined });

/** Schedules the refetches of `useDelayedRefetch`. Players who don't find a payment in a list might pay again. */
export const refetchLater = () => useRefetchStart.setState({ startedAt: Date.now() });

/** Calls `refetch` after each delay. For components that show balances or payments. */
export const useDelayedRefetch = (refetch: () => void) => {
  const startedAt = useRefetchStart((s) => s.startedAt);
  const refetchLatest = useEffectEvent(refetch);
  useEffect(() => {
    if (startedAt === undefined) return;
    const remainingDelays = delays.map((delay) => startedAt + delay - Date.now()).filter((time) => time > 0);
    const timers = remainingDelays.map((time) => setTimeout(() => refetchLatest(), time));
    return () => timers.forEach(clearTimeout);
  }, [startedAt]);
};
