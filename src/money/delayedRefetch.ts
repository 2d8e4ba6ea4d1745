import { useEffect, useEffectEvent } from "react";
import { createPlayerStore } from "~/core/session";

/** Delays of the refetches in milliseconds. A new payment can take this long to appear in the back office's lists. */
const delays = [15_000, 60_000];

/**
 * Timestamp at which the delays start, or `undefined` if no refetch is due. If `document.referrer` is set, the delays
 * start when the client starts, because a payment page may have just redirected the player here.
 */
const useRefetchStart = createPlayerStore({ startedAt: document.referrer ? Date.now() : undefined });

/**
 * Starts the delays of `useDelayedRefetch`. Without the refetches, players might not find a payment in a list and pay
 * again.
 */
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
