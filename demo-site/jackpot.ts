/*
 * Answers jackpot requests with an invented amount that grows by 250 per recorded bet, and makes a
 * session wait ten seconds after each answered request.
 */
import type { BackOffice } from "./backOffice.ts";
import type { Site } from "./site.ts";

/** Exceeds 32 bits, like real amounts in rupiah. */
const initialAmount = 8_245_730_500;
const increasePerBet = 250;
const minInterval = 10_000;

export const addJackpotEndpoints = (backOffice: BackOffice, site: Site) => {
  backOffice.post("/getPokerJackpotAmt", (c) => {
    const { session } = c.var;
    const now = Date.now();
    const isTooSoon = now - (session.jackpotRequestedAt ?? 0) < minInterval;
    if (isTooSoon || site.settings.jackpot === "busy")
      return c.json({ message: "Too Many Requests,Please Slow Down" });
    // Refused requests don't get here, so asking too early doesn't prolong the wait.
    session.jackpotRequestedAt = now;
    return c.json(
      site.settings.jackpot === "none" ? null : initialAmount + site.bets.length * increasePerBet,
    );
  });
};
