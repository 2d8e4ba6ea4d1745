import type { BackOffice } from "./backOffice.ts";
import type { Site } from "./site.ts";

/** Before the first bet. More than fits into 32 bits, as amounts in rupiah are. */
const start = 8_245_730_500;
const shareOfBet = 250;
const rest = 10_000;

export const addJackpot = (backOffice: BackOffice, site: Site) => {
  backOffice.post("/getPokerJackpotAmt", (c) => {
    const { session } = c.var;
    const now = Date.now();
    const tooSoon = now - (session.jackpotAskedAt ?? 0) < rest;
    if (tooSoon || site.settings.jackpot === "busy")
      return c.json({ message: "Too Many Requests,Please Slow Down" });
    session.jackpotAskedAt = now;
    return c.json(site.settings.jackpot === "none" ? null : start + site.bets.length * shareOfBet);
  });
};
