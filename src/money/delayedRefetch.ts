import { useEffect, useEffectEvent } from "react";
import { createPlayerStore } from "~/core/session";

/** Milliseconds until a lagging database has filled its lists, and until a slow one has. */
const delays = [15_000, 60_000];

/**
 * Since when the site may not have told yet what became of the money. Whoever has paid in a tab of its own is often sent
 * home there, to a client that has only just started: the company's page is its referrer.
 */
const useUnclear = createPlayerStore({ since: document.referrer ? Date.now() : undefined });

/** Makes what shows the player's money look again later: a list that lacks a payment invites him to pay it twice. */
export const refetchLater = () => useUnclear.setState({ since: Date.now() });

/** For what shows the player's money, while it shows. */
export const useDelayedRefetch = (look: () => void) => {
  const since = useUnclear((s) => s.since);
  const lookAgain = useEffectEvent(look);
  useEffect(() => {
    if (since === undefined) return;
    const left = delays.map((delay) => since + delay - Date.now()).filter((time) => time > 0);
    const timers = left.map((time) => setTimeout(() => lookAgain(), time));
    return () => timers.forEach(clearTimeout);
  }, [since]);
};
