/*
 * Serves invented lottery results in two formats. Both routes use the same markets and today's
 * date, and send an empty list if the setting asks for it.
 */
import type { BackOffice } from "./backOffice.ts";
import type { Site } from "./site.ts";

/**
 * The date is in UTC, so it changes at midnight UTC, not at local midnight.
 */
const getToday = () => new Date().toISOString().slice(0, 10);

/**
 * Name, code and prizes of each market. The client has no separate logo for HRBR, and Midnight Pool hasn't been drawn
 * yet.
 */
const markets = [
  ["Singapore Toto", "SGPTO", "4471", "0098", "2210"],
  ["Singapore 4D", "SGP4D", "0123", "8842", "5107"],
  ["Shanghai 4D", "SHGH", "7760", "1934", "0026"],
  ["Hong Kong Grand", "HKGR", "3305", "6618", "9471"],
  ["Amazon", "AMAZ", "9082", "4410", "7753"],
  ["King", "KING", "1517", "2039", "6640"],
  ["Harbour Pool", "HRBR", "5821", "3376", "1094"],
  ["Midnight Pool", "SHGH"],
] as const;

export const addLotteryEndpoints = (backOffice: BackOffice, site: Site) => {
  // A function, so that a changed setting applies to the next request.
  const isEmpty = () => site.settings.lottery === "empty";

  backOffice.post("/getZUDLotteryResults", (c) => {
    // Leaves out markets without a first prize, here Midnight Pool.
    const draws = markets.flatMap(([game_name, , number1]) =>
      number1 ? [{ date: getToday(), number1, game_name }] : [],
    );
    return c.json({ data: { zud_lottery_results: isEmpty() ? [] : draws } });
  });

  backOffice.get("/togel-result", (c) => {
    // Keeps undrawn markets, but without the field results, since spreading undefined adds
    // nothing.
    const results = markets.map(([game_name, game_code, Prize1, Prize2, Prize3], index) => ({
      game_name,
      game_code,
      ticketId: `T${4200 + index}`,
      date: getToday(),
      ...(Prize1 && { results: { Prize1, Prize2, Prize3 } }),
    }));
    return c.json({ data: { hkgp_lottery_results: isEmpty() ? [] : results } });
  });
};
