/*
 * Loads lottery draws and today's results through two separate queries and turns the raw records
 * into typed objects. Each query unwraps its own list from the response and passes the entries to
 * a matching reader. A result's code then selects the logo of its market.
 */
import { useQuery } from "@tanstack/react-query";
import { fetchData, fetchDataByPost } from "~/core/api/fetchData";
import { publicData } from "~/core/api/queryClient";
import { listOf, object, type Raw, text } from "~/core/records/read";
import { staticFile } from "~/core/staticFiles";

/** A draw of a market. The number is a string, because it may start with 0. */
type LotteryDraw = { market: string; number?: string; date?: string };

/** Today's result of a market. */
type LotteryResult = LotteryDraw & { code?: string };

const readDraw = (raw: Raw): LotteryDraw => ({
  market: text(raw.game_name) ?? "",
  number: text(raw.number1),
  date: text(raw.date),
});

/**
 * Unlike in a draw, the winning number is nested in `results`. It stays undefined if that object
 * or its `Prize1` is missing.
 */
const readLotteryResult = (raw: Raw): LotteryResult => ({
  market: text(raw.game_name) ?? "",
  code: text(raw.game_code),
  number: text(object(raw.results)?.Prize1),
  date: text(raw.date),
});

export const useLotteryDraws = () =>
  useQuery({
    queryKey: ["getZUDLotteryResults"],
    meta: publicData,
    queryFn: () =>
      fetchDataByPost("getZUDLotteryResults", undefined, (data) =>
        listOf(object(data)?.zud_lottery_results, readDraw),
      ),
  });

export const useLotteryResults = () =>
  useQuery({
    queryKey: ["togel-result"],
    queryFn: () =>
      fetchData("togel-result", (data) => listOf(object(data)?.hkgp_lottery_results, readLotteryResult)),
  });

const logos: Record<string, string> = {
  SGPTO: "toto_b.png",
  SGP4D: "pool_b.png",
  HKGR: "HKGrand_b.png",
  AMAZ: "amazon_b.png",
  KING: "vere4V_b.png",
};

/**
 * A code that is missing or not in the table gets the general logo 4DShanghai_b.png, while SGPTO
 * gets toto_b.png.
 */
export const marketLogoUrl = (code = "") =>
  staticFile("/assets/imgs/hkgp_game_logos/", logos[code] ?? "4DShanghai_b.png");
